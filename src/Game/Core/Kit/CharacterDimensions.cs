namespace PexloGames;

/// <summary>The size at which a dinosaur's model is shown in the shop.</summary>
public sealed class CharacterDimensions : Component
{
    public float shopDisplayScale = 1;
}
