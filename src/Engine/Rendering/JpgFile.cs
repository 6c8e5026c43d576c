/*
 * Encodes a texture as a baseline JPEG in memory. Write first adds the header parts with the
 * tables a reader needs, then goes through the picture in blocks of 8 by 8 points, with three
 * channels for each block. A block is turned into frequencies by ToWaves, rounded, and written as
 * Huffman codes through BitWriter, which shares the file's stream. The tables in the header and
 * the codes in use come from the same counts and symbols, so they must change together.
 */
using System.Buffers.Binary;

namespace Engine;

/// <summary>Writes .jpg files of the highest quality, for programs that do not read .png files.</summary>
public static class JpgFile
{
    const int side = 8, area = side * side;
    const int levelTable = 0x00, detailTable = 0x10;

    // The number of codes for each length from 1 to 16 bits.
    static ReadOnlySpan<byte> LevelCounts => [0, 1, 5, 1, 1, 1, 1, 1, 1, 0, 0, 0, 0, 0, 0, 0];
    /// <summary>
    /// They add up to 162, the number of symbols from Details, because Codes takes one symbol for
    /// each.
    /// </summary>
    static ReadOnlySpan<byte> DetailCounts => [0, 2, 1, 3, 3, 2, 4, 3, 5, 5, 4, 4, 0, 0, 1, 125];

    /// <summary>The alpha channel is left out.</summary>
    public static byte[] Write(Texture picture)
    {
        var pixels = picture.Pixels ?? throw new ArgumentException($"{picture.Name} is no picture whose points are known");
        int width = picture.Width, height = picture.Height;
        // The symbols are bit lengths. Levels lie within about ±1024, so a difference between two
        // needs 11 bits at most.
        byte[] levels = [.. Enumerable.Range(0, 12).Select(bits => (byte)bits)], details = Details();
        var file = new MemoryStream();
        file.Write([0xFF, 0xD8]);
        AddPart(file, 0xE0, [.. "JFIF\0"u8, 1, 1, 0, 0, 1, 0, 1, 0, 0]);
        AddPart(file, 0xDB, [0, .. Enumerable.Repeat((byte)1, area)]); // no quantisation
        // Eight bits per sample, height before width, then for each channel its number, 0x11 for
        // full resolution and quantisation table 0.
        AddPart(file, 0xC0, [8, (byte)(height >> 8), (byte)height, (byte)(width >> 8), (byte)width, 3, 1, 0x11, 0, 2, 0x11, 0, 3, 0x11, 0]);
        AddPart(file, 0xC4, [levelTable, .. LevelCounts, .. levels, detailTable, .. DetailCounts, .. details]);
        AddPart(file, 0xDA, [3, 1, 0, 2, 0, 3, 0, 0, area - 1, 0]);

        var bits = new BitWriter(file);
        Code[] levelCodes = Codes(LevelCounts, levels), detailCodes = Codes(DetailCounts, details);
        float[] waves = Waves(), block = new float[area], half = new float[area];
        // The order begins 0, 1, 8, 16, 9, 2. The last level of each channel is kept because only
        // the difference to it is written.
        int[] order = ZigZag(), before = new int[3];
        for (int y = 0; y < height; y += side)
            for (int x = 0; x < width; x += side)
                for (int channel = 0; channel < 3; channel++)
                {
                    // Blocks that reach past the picture repeat its last column and row: at a
                    // width of 10, columns 10 to 15 copy column 9.
                    for (int i = 0; i < area; i++)
                        block[i] = Channel(pixels[Math.Min(y + i / side, height - 1) * width + Math.Min(x + i % side, width - 1)], channel);
                    ToWaves(block, half, waves);
                    int level = (int)MathF.Round(block[0]);
                    bits.Write(levelCodes, 0, level - before[channel]);
                    before[channel] = level;
                    WriteDetails(bits, detailCodes, block, order);
                }
        // The last bits must be out before the end marker, which goes straight to the file.
        bits.Fill();
        file.Write([0xFF, 0xD9]);
        return file.ToArray();
    }

    static void AddPart(Stream file, byte kind, ReadOnlySpan<byte> content)
    {
        Span<byte> length = stackalloc byte[2];
        // The length includes its own two bytes, but not the marker.
        BinaryPrimitives.WriteUInt16BigEndian(length, (ushort)(content.Length + 2));
        file.Write([0xFF, kind, .. length]);
        file.Write(content);
    }

    /// <summary>The three channels: brightness, and the difference to blue and red.</summary>
    static float Channel(Rgba p, int channel) => channel switch
    {
        0 => 0.299f * p.R + 0.587f * p.G + 0.114f * p.B - 128,
        1 => -0.1687f * p.R - 0.3313f * p.G + 0.5f * p.B,
        _ => 0.5f * p.R - 0.4187f * p.G - 0.0813f * p.B,
    };

    /// <summary>Each code contains the number of zeros before a value. A single code stands for zeros up to the end.</summary>
    static void WriteDetails(BitWriter bits, Code[] codes, float[] block, int[] order)
    {
        const int end = 0x00, sixteenZeros = 0xF0, most = 1023;
        int zeros = 0;
        for (int i = 1; i < area; i++)
        {
            // The table has no symbol for values longer than 10 bits, hence the limit of 1023.
            int value = Math.Clamp((int)MathF.Round(block[order[i]]), -most, most);
            if (value == 0)
            {
                zeros++;
                continue;
            }
            // A symbol has room for 15 zeros at most. With 20 zeros before a 3, one code stands
            // for 16 of them, and symbol 0x42 for the other 4 and a value of 2 bits.
            for (; zeros > 15; zeros -= 16) bits.Write(codes[sixteenZeros]);
            bits.Write(codes, zeros, value);
            zeros = 0;
        }
        // A block whose last value is not zero needs no end code.
        if (zeros > 0) bits.Write(codes[end]);
    }

    /// <summary>The Huffman table for all combinations of zeros and sizes. Frequent ones come first.</summary>
    static byte[] Details() =>
    [
        .. Enumerable.Range(0, 256).Where(symbol => (symbol & 15) is > 0 and <= 10 || symbol is 0x00 or 0xF0)
            .OrderBy(symbol => symbol == 0 ? 2 : (symbol & 15) + 3 * (symbol >> 4)).Select(symbol => (byte)symbol),
    ];

    static Code[] Codes(ReadOnlySpan<byte> counts, byte[] symbols)
    {
        var codes = new Code[256];
        int code = 0, next = 0;
        // Codes of one length count upwards, and a zero bit is appended for the next length. For
        // the details, length 2 gives 00 and 01, length 3 gives 100, and length 4 starts at 1010.
        for (int length = 1; length <= 16; length++, code <<= 1)
            for (int i = 0; i < counts[length - 1]; i++) codes[symbols[next++]] = new(code++, length);
        return codes;
    }

    /// <summary>Applies a cosine transform to a block, first along its rows, then along its columns.</summary>
    static void ToWaves(float[] block, float[] half, float[] waves)
    {
        // Each turn also swaps rows and columns, so the second one works on the columns and
        // restores the layout.
        Turn(block, half);
        Turn(half, block);

        void Turn(float[] from, float[] to)
        {
            for (int row = 0; row < side; row++)
                for (int wave = 0; wave < side; wave++)
                {
                    float sum = 0;
                    for (int i = 0; i < side; i++) sum += from[row * side + i] * waves[wave * side + i];
                    to[wave * side + row] = sum;
                }
        }
    }

    /// <summary>
    /// One row for each wave. The divisors keep the transform's scale as JPEG expects it: an even
    /// block of 100 gets the level 800.
    /// </summary>
    static float[] Waves() =>
        [.. Enumerable.Range(0, area).Select(i => MathF.Cos((2 * (i % side) + 1) * (i / side) * MathF.PI / 16) / (i < side ? MathF.Sqrt(8) : 2))];

    /// <summary>The order from low to high frequencies, along the diagonals.</summary>
    static int[] ZigZag() =>
        [.. Enumerable.Range(0, area).OrderBy(i => i % side + i / side).ThenBy(i => (i % side + i / side) % 2 == 0 ? i % side : i / side)];

    readonly record struct Code(int Bits, int Length);

    sealed class BitWriter(Stream to)
    {
        /// <summary>
        /// The bits not yet written, at most 7 between calls, and their number.
        /// </summary>
        int waiting, count;

        public void Write(Code code) => Write(code.Bits, code.Length);

        /// <summary>Writes the code for the number of bits, followed by the bits.</summary>
        public void Write(Code[] codes, int zeros, int value)
        {
            int length = 32 - int.LeadingZeroCount(Math.Abs(value));
            Write(codes[zeros << 4 | length]);
            // Negative values are shifted to start with a 0 bit: 3 becomes 11 and -3 becomes 00. A
            // value of 0 has no bits at all.
            Write(value < 0 ? value + (1 << length) - 1 : value, length);
        }

        /// <summary>
        /// Seven ones complete any byte that has been started; what is left over is never written.
        /// </summary>
        public void Fill() => Write(0x7F, 7);

        void Write(int bits, int length)
        {
            waiting = waiting << length | bits;
            for (count += length; count >= 8; count -= 8)
            {
                byte next = (byte)(waiting >> count - 8);
                to.WriteByte(next);
                // A 0xFF among the data needs a zero after it, or readers would take it for a
                // marker.
                if (next == 0xFF) to.WriteByte(0);
            }
            waiting &= (1 << count) - 1;
        }
    }
}
