/*
 * Draws captions from a font held in two strings: a character's index in letters, times five, is
 * where its pixels start in rows, so both must keep the same order.
 */
namespace Modeller.Icons;

/// <summary>Capital letters, three pixels wide and five high, for captions on sheets.</summary>
static class Letters
{
    public const int Width = 3, Height = 5, Scale = 2, Advance = (Width + 1) * Scale;

    const string letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789_-/.";

    /// <summary>Five rows for each letter, each a number from 0 to 7 whose bits are the pixels.</summary>
    const string rows =
        "25755" + "65656" + "34443" + "65556" + "74647" + "74644" + "34553" + "55755" + "72227" + "11152" + "55655" + "44447" + "57755" +
        "65555" + "25552" + "65644" + "25563" + "65655" + "34216" + "72222" + "55557" + "55552" + "55775" + "55255" + "55222" + "71247" +
        "75557" + "26227" + "61247" + "61216" + "55711" + "74616" + "34757" + "71122" + "75757" + "75716" + "00007" + "00700" + "11244" + "00002";

    /// <summary>
    /// Clips at the left, right and bottom edges; top has to be 0 or more.
    /// </summary>
    public static void Write(Picture page, string text, int left, int top)
    {
        for (int i = 0; i < text.Length; i++)
            for (int y = 0; y < Height * Scale; y++)
                for (int x = 0; x < Width * Scale; x++)
                {
                    int at = left + i * Advance + x;
                    if (at >= 0 && at < page.Width && top + y < page.Height && HasPixel(text[i], x / Scale, y / Scale)) page[at, top + y] = Vector4.One;
                }
    }

    static bool HasPixel(char letter, int x, int y)
    {
        // Lower case is drawn as capitals, and an unknown character leaves a blank of the usual
        // width.
        int i = letters.IndexOf(char.ToUpperInvariant(letter));
        // The highest of the three bits is the left pixel: A starts with 2, binary 010, which sets
        // only the middle one.
        return i >= 0 && (rows[i * Height + y] - '0' >> Width - 1 - x & 1) == 1;
    }
}
