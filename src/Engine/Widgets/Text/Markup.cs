namespace Engine;

/// <summary>The colours inside a label's text: <c>[FFCC00]</c> or <c>[FFCC0080]</c> up to <c>[-]</c>, one inside the other.</summary>
public static class Markup
{
    const char invisible = '\u200B';

    /// <summary>Words that a player wrote: their brackets mean nothing.</summary>
    public static string Escape(string text) => text.Replace("[", "[" + invisible);

    /// <summary>How long the mark is that begins here; 0 if there is none.</summary>
    public static int MarkAt(ReadOnlySpan<char> text)
    {
        if (text.Length < 3 || text[0] != '[') return 0;

        int end = text[..Math.Min(text.Length, 10)].IndexOf(']');
        if (end < 0) return 0;
        var inside = text[1..end];
        bool isMark = inside is "-" or "c" or "/c" || inside.Length is 6 or 8 && inside.IndexOfAnyExcept("0123456789abcdefABCDEF") < 0;
        return isMark ? end + 1 : 0;
    }

    /// <summary>A length of text, or a little more if it would end inside a mark.</summary>
    public static int NotInside(string text, int length)
    {
        int i = 0;
        while (i < length) i += Math.Max(1, MarkAt(text.AsSpan(i)));
        return i;
    }

    public static string Strip(string text)
    {
        if (!text.Contains('[')) return text;

        var result = new System.Text.StringBuilder(text.Length);
        for (int i = 0; i < text.Length;)
        {
            int mark = MarkAt(text.AsSpan(i));
            if (mark == 0) result.Append(text[i++]);
            i += mark;
        }
        return result.ToString();
    }
}
