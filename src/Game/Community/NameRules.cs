namespace PexloGames;

/// <summary>Checks the names that players choose.</summary>
static class NameRules
{
    public const string ERROR_INVALID_NAME_SET = "Invalid Name!";
    public const string ERROR_NAME_NOT_LONG_ENOUGH = "Name Not Long Enough!";
    public const string ERROR_BAD_WORDS = "Name cannot contain bad words!";

    const int shortestName = 4;

    /// <summary>The term of the error message, or an empty text for a valid name.</summary>
    public static string ErrorOf(string name) =>
        string.IsNullOrWhiteSpace(name) ? ERROR_INVALID_NAME_SET
        : name.Length < shortestName ? ERROR_NAME_NOT_LONG_ENOUGH
        : ProfanityCheck.CheckForProfanityAll(name) ? ERROR_BAD_WORDS
        : "";
}
