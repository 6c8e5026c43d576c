namespace PexloGames;

/// <summary>How large a dinosaur's model stands in the shop.</summary>
public sealed class CharacterDimensions : Component
{
    public float shopDisplayScale = 1;
}
