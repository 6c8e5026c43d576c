namespace PexloGames;

/// <summary>As for every character, with the voice of the rider.</summary>
[Unfinished("riders have no voice")]
public sealed class HumanAnimationManager : AnimationManager
{
    public NetCharacterAppearance characterAppearance = null!;

    [ByName] public void OnWhistleSound() { }
}
