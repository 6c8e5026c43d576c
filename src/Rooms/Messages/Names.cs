using System.Globalization;
using System.Text;

namespace Rooms;

/// <summary>Cleans names that others can see: plain text with a limited length.</summary>
static class Names
{
    /// <summary>The line in which the player writes his name, in content/templates/screens/Customisation, takes fewer letters.</summary>
    public const int LongestPlayerName = 30;

    /// <summary>Six digits, a space and the text that the player has typed.</summary>
    public const int LongestRoomName = 7 + 30;

    /// <summary>Letters and signs that look like nothing: fillers, an empty Braille cell, and those that choose how the one before them looks.</summary>
    const string blank = "\u034F\u115F\u1160\u17B4\u17B5\u180B\u180C\u180D\u180F\u2800\u3164\uFFA0";

    /// <summary>Removes what cannot be seen, accents without a letter, and the brackets that labels use for markup. Blanks in a row become one.</summary>
    public static string Clean(string name, int longest)
    {
        var clean = new StringBuilder(Math.Min(name.Length, longest));
        foreach (var rune in name.EnumerateRunes())
        {
            if (clean.Length + rune.Utf16SequenceLength > longest) break;
            if (rune.Value is '[' or ']' or '<' or '>' || rune == Rune.ReplacementChar || !IsSeen(rune)) continue;
            if (IsAccent(rune) && (clean.Length == 0 || clean[^1] == ' ')) continue;
            if (!Rune.IsWhiteSpace(rune)) clean.Append(rune);
            else if (clean.Length > 0 && clean[^1] != ' ') clean.Append(' ');
        }
        return clean.ToString().TrimEnd();
    }

    static bool IsAccent(Rune rune) =>
        Rune.GetUnicodeCategory(rune) is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;

    static bool IsSeen(Rune rune) => rune.Value is not (>= 0xFE00 and <= 0xFE0F or >= 0xE0100 and <= 0xE01EF)
        && !(rune.IsBmp && blank.Contains((char)rune.Value))
        && Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format
            or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}
