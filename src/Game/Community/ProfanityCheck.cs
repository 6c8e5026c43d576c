namespace PexloGames;

/// <summary>Finds words that nobody wants to read in names and chat.</summary>
[Unfinished("knows no words")]
public static class ProfanityCheck
{
    public static bool CheckForProfanityHeavy(string text) => false;
    public static bool CheckForProfanityHidden(string text) => false;
}
