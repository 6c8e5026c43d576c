namespace PexloGames;

/// <summary>Holds the labels for gains that float up over the player.</summary>
public sealed class HUDTextHandler : Component
{
    public Label? miningHUDText, expHT, moodHT;
}
