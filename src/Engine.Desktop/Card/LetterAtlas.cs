/*
 * Draws letters on demand into one texture and remembers where each lies. Get looks a letter up,
 * and if it is new, Draw renders it from the font, and Place puts it into the current row, for a
 * halo after PlaceHalo has blurred it. Rows are filled from left to right and from top to bottom.
 * When the last row does not fit, all letters are forgotten and Version goes up, so whoever keeps
 * a Letter must compare Version and ask again.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A letter as it lies on the atlas: where, and how far its upper left corner is from the pen, y counted downward.</summary>
readonly record struct Letter(Rect Uv, Vector2 Size, Vector2 FromPen);

/// <summary>
/// A texture with all letters in use, drawn once for every size so that they are always sharp. When it is full, it is cleared and filled
/// again.
/// </summary>
sealed unsafe class LetterAtlas : IDisposable
{
    const int size = 2048;

    readonly Dictionary<(int Letter, FontWeight Weight, int Pixels, bool Halo), Letter> letters = [];
    /// <summary>
    /// Written over the whole texture to clear it, so it must stay untouched.
    /// </summary>
    readonly Rgba[] empty = new Rgba[size * size];
    /// <summary>
    /// Where the next letter goes. It starts at 1 and leaves one dot between letters, because
    /// smooth filtering would otherwise mix in the neighbours.
    /// </summary>
    int x = 1, y = 1, rowHeight;

    public uint Texture { get; }

    /// <summary>Counts how often the atlas was cleared. Positions from before are invalid.</summary>
    public int Version { get; private set; }

    public LetterAtlas()
    {
        Texture = CardStore.Upload(empty, size, size);
    }

    public Letter Get(int letter, FontWeight weight, int pixels, bool halo)
    {
        if (letters.TryGetValue((letter, weight, pixels, halo), out var known)) return known;
        // Drawing may clear the dictionary, but the letter is stored only afterwards and so
        // survives in the new atlas.
        return letters[(letter, weight, pixels, halo)] = Draw(letter, weight, pixels, halo);
    }

    public void Dispose() => Rlgl.UnloadTexture(Texture);

    Letter Draw(int letter, FontWeight weight, int pixels, bool halo)
    {
        byte[] file = FontFile.Of(weight).Bytes;
        int lineHeight = (int)MathF.Round(pixels * Fonts.LineHeight);
        fixed (byte* bytes = file)
        {
            var drawn = Raylib.LoadFontData(bytes, file.Length, lineHeight, &letter, 1, FontType.Default);
            var image = drawn->Image;
            var dots = new ReadOnlySpan<byte>(image.Data, image.Width * image.Height);
            // The font data counts from the top of the line. Taking off the ascent's share of the
            // line height makes it count from the baseline, so letters above it get a negative y.
            var fromPen = new Vector2(drawn->OffsetX, drawn->OffsetY - (int)(Fonts.Ascent / Fonts.LineHeight * lineHeight));
            var result = halo ? PlaceHalo(dots, image.Width, image.Height, fromPen, lineHeight) : Place(dots, image.Width, image.Height, fromPen);
            // Only now, because the dots are read straight from this memory until the letter is
            // placed.
            Raylib.UnloadFontData(drawn, 1);
            return result;
        }
    }

    /// <summary>Adds a blurred copy of a letter, for a soft shadow on all sides.</summary>
    Letter PlaceHalo(ReadOnlySpan<byte> dots, int width, int height, Vector2 fromPen, int lineHeight)
    {
        // The margin that the blur may run into: a line height of 40 gives 6.4, so 6 dots on each
        // side.
        int reach = Math.Max(1, (int)MathF.Round(lineHeight * 0.16f)), wide = width + reach * 2, high = height + reach * 2;
        var spread = new float[wide * high];
        for (int row = 0; row < height; row++)
            for (int column = 0; column < width; column++)
                spread[(row + reach) * wide + column + reach] = dots[row * width + column];
        // Each pass spreads by half the margin, so with a margin of 6 two passes of 3 just fill
        // it. The second pass makes the falloff softer.
        for (int pass = 0; pass < 2; pass++)
        {
            spread = Blur(spread, wide, high, (reach + 1) / 2, 1, wide);
            // The same blur along the columns: length and lines change places, and so do the
            // steps.
            spread = Blur(spread, high, wide, (reach + 1) / 2, wide, 1);
        }
        // Blurring thins the dots out, so they are strengthened and cut off at 255, beyond which a
        // byte would wrap around.
        byte[] result = [.. spread.Select(value => (byte)Math.Min(value * 2.1f, 255))];
        // Moved back by the margin, so that the halo lies centred behind its letter.
        return Place(result, wide, high, fromPen - new Vector2(reach));
    }

    /// <summary>
    /// Averages each dot with its neighbours along one direction; step leads to the next dot,
    /// lineStep to the next line. The divisor stays the same at the ends, so what lies outside
    /// counts as 0.
    /// </summary>
    static float[] Blur(float[] from, int length, int lines, int reach, int step, int lineStep)
    {
        var to = new float[from.Length];
        for (int line = 0; line < lines; line++)
            for (int i = 0; i < length; i++)
            {
                float sum = 0;
                for (int k = Math.Max(0, i - reach); k <= Math.Min(length - 1, i + reach); k++) sum += from[line * lineStep + k * step];
                to[line * lineStep + i * step] = sum / (reach * 2 + 1);
            }
        return to;
    }

    Letter Place(ReadOnlySpan<byte> dots, int width, int height, Vector2 fromPen)
    {
        // A letter without dots takes no room and has size 0.
        if (dots.IsEmpty) return default;
        // A new row starts one dot below the tallest letter of the last: at x 2020 a letter 30
        // wide would end at 2051, beyond 2048.
        if (x + width + 1 > size) (x, y, rowHeight) = (1, y + rowHeight + 1, 0);
        // Checked after the change of row, which moves y. Starting anew also resets x and y, which
        // are used next.
        if (y + height + 1 > size) StartAnew();

        var pixels = new Rgba[dots.Length];
        // White with premultiplied alpha: all four channels hold how much of the dot is covered.
        for (int i = 0; i < pixels.Length; i++) pixels[i] = new(dots[i], dots[i], dots[i], dots[i]);
        fixed (Rgba* first = pixels) Rlgl.UpdateTexture(Texture, x, y, width, height, PixelFormat.UncompressedR8G8B8A8, first);

        var result = new Letter(new((float)x / size, (float)y / size, (float)width / size, (float)height / size), new(width, height), fromPen);
        x += width + 1;
        rowHeight = Math.Max(rowHeight, height);
        return result;
    }

    /// <summary>
    /// Clears the texture as well as the dictionary, or old dots would show in the gaps around new
    /// letters.
    /// </summary>
    void StartAnew()
    {
        letters.Clear();
        (x, y, rowHeight) = (1, 1, 0);
        Version++;
        fixed (Rgba* first = empty) Rlgl.UpdateTexture(Texture, 0, 0, size, size, PixelFormat.UncompressedR8G8B8A8, first);
    }
}
