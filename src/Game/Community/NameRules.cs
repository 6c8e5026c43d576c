using System.Globalization;

namespace PexloGames;

/// <summary>Checks the names that players choose, as others will see them.</summary>
static class NameRules
{
    public const string ERROR_INVALID_NAME_SET = "Invalid Name!";
    public const string ERROR_NAME_NOT_LONG_ENOUGH = "Name Not Long Enough!";
    public const string ERROR_NAME_TOO_LONG = "Name Too Long!";
    public const string ERROR_SIGNS = "Please use letters and numbers only!";
    public const string ERROR_LETTERS = "The game can't show these letters!";
    public const string ERROR_BAD_WORDS = "Name cannot contain bad words!";

    public const int ShortestName = 4;

    public static bool IsTooShort(string name) => new StringInfo(Net.ShownName(name)).LengthInTextElements < ShortestName;

    /// <summary>A name that another game has sent. That game may be a changed one, which lets its player write anything.</summary>
    public static string Seen(string name) => ProfanityCheck.CheckForProfanityAll(name) ? FixedPlayerNames.InsteadOf(name) : name;

    /// <summary>The term of the error message, or an empty text for a valid name.</summary>
    public static string ErrorOf(string name)
    {
        string shown = Net.ShownName(name);
        return shown == "" ? ERROR_INVALID_NAME_SET
            : !Fonts.CanShow(shown) ? ERROR_LETTERS
            : IsTooShort(name) ? ERROR_NAME_NOT_LONG_ENOUGH
            : name.Trim().Length > Net.LongestName ? ERROR_NAME_TOO_LONG
            : ProfanityCheck.HasRefusedSign(name) ? ERROR_SIGNS
            : ProfanityCheck.CheckForProfanityAll(shown) ? ERROR_BAD_WORDS
            : "";
    }
}
