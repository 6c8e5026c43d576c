namespace PexloGames;

/// <summary>Gives the person on its object a fixed look.</summary>
public sealed class Costume : Component
{
    public CharacterAppearanceSO look = null!;

    protected override void OnEnabled() => Object.Get<CharacterAppearance>()!.ChangeCharacterAppearance(look);
}
