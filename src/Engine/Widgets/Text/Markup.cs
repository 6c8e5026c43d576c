namespace Engine;

/// <summary>Colours inside the text of a label: <c>[FFCC00]</c> or <c>[FFCC0080]</c> until <c>[-]</c>. They can be nested.</summary>
public static partial class Markup
{
    const char invisible = '\u200B';

    /// <summary>Escapes brackets in texts that players have written.</summary>
    public static string Escape(string text) => text.Replace("[", "[" + invisible);

    /// <summary>The length of the markup that starts here; 0 if there is none.</summary>
    public static int MarkAt(ReadOnlySpan<char> text)
    {
        if (text.Length < 3 || text[0] != '[') return 0;

        int end = text[..Math.Min(text.Length, 10)].IndexOf(']');
        if (end < 0) return 0;
        var inside = text[1..end];
        bool isMark = inside is "-" or "c" or "/c" || inside.Length is 6 or 8 && inside.IndexOfAnyExcept("0123456789abcdefABCDEF") < 0;
        return isMark ? end + 1 : 0;
    }

    /// <summary>Increases a length so that it does not end inside markup.</summary>
    public static int NotInside(string text, int length)
    {
        int i = 0;
        while (i < length) i += Math.Max(1, MarkAt(text.AsSpan(i)));
        return i;
    }
}
