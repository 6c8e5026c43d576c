using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>The layout of a label's text: lines, size and colours. It is calculated again only after a change.</summary>
sealed class TextLayout
{
    /// <summary>The input of a layout. A width or a number of lines of 0 has no limit. Even lines are about as long as each other.</summary>
    public readonly record struct Wish(string Text, FontWeight Weight, float Size, float Width, int Lines, bool HasMarkup, bool IsEven);

    /// <summary>Letters in one line with the same colour. Null is the label's colour.</summary>
    public readonly record struct Piece(int Line, int FirstLetter, string Text, float From, Colour? Colour);

    public const float LineSpacing = 1.45f;
    const float smallest = 0.7f;

    /// <summary>How exactly the width for even lines is found, as a part of the width.</summary>
    const float evenness = 0.02f;

    readonly record struct Mark(int At, Colour? Colour);

    readonly List<Mark> marks = [];
    readonly List<Range> lines = [];
    readonly List<float> widths = [];
    readonly List<Piece> pieces = [];
    Wish wish;
    string plain = "";
    bool isWordBroken;

    /// <summary>The width at which lines break.</summary>
    float room;

    public float Size { get; private set; }
    public float Width { get; private set; }
    public int LineCount => lines.Count;
    public ReadOnlySpan<Piece> Pieces => CollectionsMarshal.AsSpan(pieces);

    /// <summary>The text without markup, with line breaks.</summary>
    public string Written { get; private set; } = "";

    public float WidthOf(int line) => widths[line];

    public void Follow(in Wish now)
    {
        if (now == wish) return;

        wish = now;
        marks.Clear();
        plain = now.HasMarkup && now.Text.Contains('[') ? ReadMarks(now.Text) : now.Text;
        Size = now.Size;
        room = now.Width;
        Break();
        while ((!Fits || isWordBroken && now.Lines > 0) && Size > now.Size * smallest)
        {
            Size = now.Lines == 1 ? MathF.Max(now.Size * smallest, MathF.Floor(Size * now.Width / Widest * 4) / 4) : Size * 0.95f;
            Break();
        }
        if (!Fits) CutShort();
        else if (now.IsEven && !isWordBroken) Even();
        else KeepLastWordCompany();
        Width = Widest;
        Written = string.Join('\n', lines.Select(line => plain[line]));
        CutIntoPieces();
    }

    bool Fits => wish.Lines == 0 || lines.Count <= wish.Lines && (wish.Width <= 0 || Widest <= wish.Width + 0.01f);

    float Widest => widths.Count == 0 ? 0 : widths.Max();

    /// <summary>Makes all lines as short as their number allows, so that no word is left alone in the last one.</summary>
    void Even()
    {
        int count = lines.Count;
        if (count < 2 || wish.Width <= 0) return;

        float enough = wish.Width, tooNarrow = enough / 2;
        while (enough - tooNarrow > wish.Width * evenness)
        {
            room = (enough + tooNarrow) / 2;
            Break();
            if (lines.Count > count || isWordBroken) tooNarrow = room;
            else enough = room;
        }
        room = enough;
        Break();
    }

    /// <summary>Takes a word along into the last line if a short one would stand there alone, and the line above has enough.</summary>
    void KeepLastWordCompany()
    {
        if (lines.Count < 2 || wish.Width <= 0 || widths[^1] > widths[^2] / 2) return;

        var (above, last) = (lines[^2], lines[^1]);
        int gap = above.Start.Value + plain.AsSpan()[above].LastIndexOf(' ');
        if (plain[last.Start.Value - 1] != ' ' || plain.AsSpan()[last].Contains(' ') || !plain.AsSpan()[above.Start..Math.Max(gap, above.Start.Value)].Contains(' ')) return;

        var both = (gap + 1)..last.End;
        if (Measure(plain.AsSpan()[both]) > wish.Width) return;

        (lines[^2], lines[^1]) = (above.Start..gap, both);
        (widths[^2], widths[^1]) = (Measure(plain.AsSpan()[lines[^2]]), Measure(plain.AsSpan()[both]));
    }

    void Break()
    {
        lines.Clear();
        isWordBroken = false;
        for (int at = 0; at <= plain.Length;)
        {
            int end = plain.IndexOf('\n', at);
            if (end < 0) end = plain.Length;
            BreakParagraph(at, end);
            at = end + 1;
        }
        widths.Clear();
        foreach (var line in lines) widths.Add(Measure(plain.AsSpan()[line]));
    }

    /// <summary>Breaks a paragraph between words or after a hyphen if possible, else inside a word.</summary>
    void BreakParagraph(int from, int end)
    {
        if (room <= 0 || wish.Lines == 1)
        {
            lines.Add(from..end);
            return;
        }

        int start = from, lastGap = -1, afterGap = -1;
        float width = 0;
        for (int i = from; i < end;)
        {
            Rune.DecodeFromUtf16(plain.AsSpan(i, end - i), out var letter, out int length);
            if (plain[i] == ' ') (lastGap, afterGap) = (i, i + 1);
            else if (i > start + 1 && plain[i - 1] == '-' && char.IsLetter(plain[i - 2])) lastGap = afterGap = i;
            width += Fonts.Width(letter, wish.Weight, Size);
            if (width > room && plain[i] != ' ' && i > start)
            {
                int next = lastGap >= start ? afterGap : i;
                isWordBroken |= lastGap < start;
                lines.Add(start..(lastGap >= start ? lastGap : i));
                (start, lastGap) = (next, -1);
                width = Measure(plain.AsSpan(start, i + length - start));
            }
            i += length;
        }
        lines.Add(start..end);
    }

    /// <summary>Shortens a text that does not fit, and ends it with three dots.</summary>
    void CutShort()
    {
        if (wish.Lines > 0 && lines.Count > wish.Lines) lines.RemoveRange(wish.Lines, lines.Count - wish.Lines);
        const string dots = "…";
        int start = lines[^1].Start.Value, end = lines[^1].End.Value;
        if (wish.Width > 0)
            while (end > start && Measure(plain.AsSpan(start, end - start)) + Measure(dots) > wish.Width) end--;
        plain = plain[..end].TrimEnd() + dots;
        lines[^1] = start..plain.Length;
        widths.Clear();
        foreach (var line in lines) widths.Add(Measure(plain.AsSpan()[line]));
    }

    float Measure(ReadOnlySpan<char> text) => Fonts.Width(text, wish.Weight, Size);

    void CutIntoPieces()
    {
        pieces.Clear();
        for (int line = 0; line < lines.Count; line++)
        {
            int start = lines[line].Start.Value, end = lines[line].End.Value;
            float from = 0;
            while (start < end)
            {
                int mark = marks.FindLastIndex(entry => entry.At <= start);
                int next = mark + 1 < marks.Count ? Math.Min(end, marks[mark + 1].At) : end;
                string text = plain[start..next];
                pieces.Add(new(line, start, text, from, mark < 0 ? null : marks[mark].Colour));
                from += Measure(text);
                start = next;
            }
        }
    }

    string ReadMarks(string text)
    {
        var result = new StringBuilder(text.Length);
        var around = new Stack<Colour?>();
        for (int i = 0; i < text.Length;)
        {
            int length = Markup.MarkAt(text.AsSpan(i));
            if (length == 0)
            {
                result.Append(text[i++]);
                continue;
            }
            var inside = text.AsSpan(i + 1, length - 2);
            if (inside is "-") around.TryPop(out _);
            else if (Colour.TryParse(inside.ToString(), out var colour)) around.Push(colour);
            marks.Add(new(result.Length, around.TryPeek(out var now) ? now : null));
            i += length;
        }
        return result.ToString();
    }
}
