namespace PexloGames;

/// <summary>Whether the player has said that he is over 13. Otherwise most links out of the game are hidden.</summary>
public static class PlayerAge
{
    public const string OVER_13_KEY = "PlayerOver13";

    public static bool IsOver13
    {
        get => Preferences.Plain.GetBool(OVER_13_KEY);
        set => Preferences.Plain.SetBool(OVER_13_KEY, value);
    }
}
