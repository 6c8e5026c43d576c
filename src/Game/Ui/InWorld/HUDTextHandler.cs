namespace PexloGames;

/// <summary>The labels on which gains float up over the player.</summary>
public sealed class HUDTextHandler : Component
{
    public Label? miningHUDText, expHT, moodHT;
}
