using System.Globalization;
using System.Text;

namespace Rooms;

/// <summary>Cleans names that others can see: plain text with a limited length.</summary>
static class Names
{
    public const int LongestPlayerName = 30;

    /// <summary>Six digits, a space and the text that the player has typed.</summary>
    public const int LongestRoomName = 7 + 30;

    /// <summary>Removes control characters, and the brackets that labels use for markup.</summary>
    public static string Clean(string name, int longest)
    {
        var clean = new StringBuilder(Math.Min(name.Length, longest));
        foreach (var rune in name.EnumerateRunes())
        {
            if (clean.Length + rune.Utf16SequenceLength > longest) break;
            if (rune.Value is not ('[' or ']' or '<' or '>') && rune != Rune.ReplacementChar && IsSeen(rune)) clean.Append(rune);
        }
        return clean.ToString().Trim();
    }

    static bool IsSeen(Rune rune) => Rune.GetUnicodeCategory(rune) is not (UnicodeCategory.Control or UnicodeCategory.Format
        or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned);
}
