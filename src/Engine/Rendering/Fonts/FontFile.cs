/*
 * Takes a TrueType font out of the resources of the Avalonia font package and reads from its bytes
 * which letters it has and how wide they are. The constructor finds the tables once and keeps
 * their positions; GlyphOf then looks up a letter's glyph, and Measure that glyph's width. All
 * positions count from the start of Bytes.
 */
using System.Buffers.Binary;
using System.Reflection;
using System.Text;

namespace Engine;

/// <summary>One weight of the game's font, with the available letters and their widths for a size of 1.</summary>
sealed class FontFile
{
    const int firstLetters = 0x250;

    static readonly Shared<FontWeight, FontFile> weights = new(weight => new FontFile($"/Assets/Inter-{weight}.ttf"));

    readonly int letterMap, widths, widthCount;
    readonly float unit;
    readonly float[] common = new float[firstLetters];

    public static FontFile Of(FontWeight weight) => weights[weight];

    /// <summary>The content of the file, for the renderer.</summary>
    public byte[] Bytes { get; }

    FontFile(string path)
    {
        // The order matters: Table needs Bytes, and Measure needs the four values set before the
        // loop.
        Bytes = Read(path);
        // The head table has the font's units per em at byte 18. Dividing by them gives widths for
        // a size of 1.
        unit = 1f / Short(Table("head") + 18);
        widths = Table("hmtx");
        widthCount = Short(Table("hhea") + 34);
        letterMap = LetterMap();
        for (int letter = 0; letter < firstLetters; letter++) common[letter] = Measure(letter);
    }

    public bool Has(int letter) => GlyphOf(letter) != 0;

    public float WidthOf(int letter) => letter < firstLetters ? common[letter] : Measure(letter);

    /// <summary>
    /// An entry has four bytes, the width first. Glyphs after the last entry share its width, and a
    /// letter the font lacks gets that of glyph 0.
    /// </summary>
    float Measure(int letter) => Short(widths + Math.Min(GlyphOf(letter), widthCount - 1) * 4) * unit;

    /// <summary>Finds the glyph of a letter. The file maps ranges of letters to consecutive glyphs.</summary>
    int GlyphOf(int letter)
    {
        // A binary search, which relies on ranges in ascending order. Each has 12 bytes: first
        // letter, last letter, first glyph. If 65 to 90 began at glyph 5, letter 67 would be glyph
        // 7.
        int low = 0, high = Long(letterMap + 12) - 1;
        while (low <= high)
        {
            int middle = (low + high) / 2, range = letterMap + 16 + middle * 12;
            if (letter < Long(range)) high = middle - 1;
            else if (letter > Long(range + 4)) low = middle + 1;
            else return Long(range + 8) + letter - Long(range);
        }
        return 0;
    }

    int LetterMap()
    {
        const int rangesOfAllLetters = 12;
        int maps = Table("cmap");
        for (int i = 0; i < Short(maps + 2); i++)
        {
            // The offset in each 8-byte record counts from the start of the cmap table, not of the
            // file.
            int map = maps + Long(maps + 8 + i * 8);
            if (Short(map) == rangesOfAllLetters) return map;
        }
        throw new InvalidDataException("The font does not say where its letters are");
    }

    int Table(string name)
    {
        for (int i = 0; i < Short(4); i++)
            if (Encoding.ASCII.GetString(Bytes, 12 + i * 16, 4) == name) return Long(12 + i * 16 + 8);
        throw new InvalidDataException($"The font has no table '{name}'");
    }

    int Short(int at) => BinaryPrimitives.ReadUInt16BigEndian(Bytes.AsSpan(at));
    int Long(int at) => BinaryPrimitives.ReadInt32BigEndian(Bytes.AsSpan(at));

    /// <summary>Reads a file from the font package. It contains the length of an index, the index and the files.</summary>
    static byte[] Read(string path)
    {
        var package = Assembly.LoadFrom(Path.Combine(AppContext.BaseDirectory, "Avalonia.Fonts.Inter.dll"));
        using var reader = new BinaryReader(package.GetManifestResourceStream("!AvaloniaResources")!, Encoding.UTF8);
        int indexLength = reader.ReadInt32();
        reader.ReadInt32();
        for (int left = reader.ReadInt32(); left > 0; left--)
        {
            string name = reader.ReadString();
            int offset = reader.ReadInt32();
            int size = reader.ReadInt32();
            if (name != path) continue;

            // Offsets count from the end of the index, whose length leaves out its own four bytes.
            reader.BaseStream.Position = sizeof(int) + indexLength + offset;
            return reader.ReadBytes(size);
        }
        throw new FileNotFoundException("The font package has no " + path);
    }
}
