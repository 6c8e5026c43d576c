using System.Buffers.Binary;
using System.IO.Compression;

namespace PexloGames;

/// <summary>
/// Checks sounds and pictures that did not come with the game. What plays and draws them believes their heads, and would read and write beyond
/// its memory. Only kinds that the modeller writes pass.
/// </summary>
static class ForeignMedia
{
    const int mostChannels = 2, leastRate = 8000, mostRate = 96_000, mostPixelsAcross = 8192;

    /// <summary>Reading the whole of it takes so much memory, and several times as much to play it.</summary>
    const int mostBytes = 64 << 20;

    /// <summary>The player repeats a shorter loop so often that it does nothing else.</summary>
    const int leastSamples = 100;

    /// <summary>False for a sound or picture whose head says other than what follows. True for all other files.</summary>
    public static bool IsWhole(string file) => Path.GetExtension(file) switch
    {
        ".wav" or ".qoa" or ".png" when new FileInfo(file).Length > mostBytes => false,
        ".wav" => IsWave(File.ReadAllBytes(file)),
        ".qoa" => IsQoa(File.ReadAllBytes(file)),
        ".png" => IsPicture(File.ReadAllBytes(file)),
        _ => true,
    };

    static bool IsPlayable(int channels, int rate) => channels is > 0 and <= mostChannels && rate is >= leastRate and <= mostRate;

    /// <summary>Nothing but the format and the samples, because readers disagree on where other parts end.</summary>
    static bool IsWave(ReadOnlySpan<byte> file)
    {
        const int headSize = 44, beforeLength = 8, formatSize = 16, bytesPerSample = 2;
        if (file.Length < headSize || !file.StartsWith("RIFF"u8) || !file[8..].StartsWith("WAVEfmt "u8) || !file[36..].StartsWith("data"u8)) return false;

        int channels = BinaryPrimitives.ReadUInt16LittleEndian(file[22..]), rate = Number(file[24..]);
        int frame = channels * bytesPerSample, samples = file.Length - headSize;
        return IsPlayable(channels, rate)
            && Number(file[4..]) == file.Length - beforeLength && Number(file[16..]) == formatSize && Number(file[40..]) == samples
            && BinaryPrimitives.ReadUInt16LittleEndian(file[20..]) == 1 && Number(file[28..]) == rate * frame
            && BinaryPrimitives.ReadUInt16LittleEndian(file[32..]) == frame && BinaryPrimitives.ReadUInt16LittleEndian(file[34..]) == bytesPerSample * 8
            && samples >= leastSamples * frame && samples % frame == 0;

        static int Number(ReadOnlySpan<byte> from) => BinaryPrimitives.ReadInt32LittleEndian(from);
    }

    /// <summary>Each frame repeats the channels and the rate, and only the last one may be shorter than the others.</summary>
    static bool IsQoa(ReadOnlySpan<byte> file)
    {
        const int headSize = 8, frameHead = 8, stateSize = 16, sliceSize = 8, samplesInSlice = 20, samplesInFrame = 256 * samplesInSlice;
        if (file.Length < headSize + frameHead || !file.StartsWith("qoaf"u8)) return false;

        uint left = BinaryPrimitives.ReadUInt32BigEndian(file[4..]), format = BinaryPrimitives.ReadUInt32BigEndian(file[headSize..]);
        int channels = (int)(format >> 24);
        if (left < leastSamples || !IsPlayable(channels, (int)(format & 0xFFFFFF))) return false;

        var rest = file[headSize..];
        while (left > 0)
        {
            int samples = (int)Math.Min(left, samplesInFrame), size = frameHead + (stateSize + (samples + samplesInSlice - 1) / samplesInSlice * sliceSize) * channels;
            if (rest.Length < size || BinaryPrimitives.ReadUInt32BigEndian(rest) != format
                || BinaryPrimitives.ReadUInt16BigEndian(rest[4..]) != samples || BinaryPrimitives.ReadUInt16BigEndian(rest[6..]) != size) return false;

            left -= (uint)samples;
            rest = rest[size..];
        }
        return rest.IsEmpty;
    }

    /// <summary>
    /// Four bytes a pixel, not interlaced, and as many rows as the head says: a small file could unpack to more than there is memory. Nothing else is in
    /// it, because what draws it stumbles over some parts.
    /// </summary>
    static bool IsPicture(byte[] file)
    {
        const int signatureSize = 8, around = 12, headEnd = 33, lastFilter = 4;
        if (file.Length < headEnd || !file.AsSpan().StartsWith((ReadOnlySpan<byte>)[0x89, .. "PNG\r\n"u8, 0x1A, (byte)'\n', 0, 0, 0, 13, .. "IHDR"u8])) return false;

        int width = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(16)), height = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(20));
        if (width is <= 0 or > mostPixelsAcross || height is <= 0 or > mostPixelsAcross
            || !file.AsSpan(24).StartsWith((ReadOnlySpan<byte>)[8, 6, 0, 0, 0])) return false;

        using var packed = new MemoryStream();
        bool hasEnd = false;
        for (int at = signatureSize; !hasEnd;)
        {
            if (file.Length - at < around) return false;

            int length = BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(at));
            if (length < 0 || length > file.Length - at - around) return false;

            var name = file.AsSpan(at + 4, 4);
            hasEnd = name.SequenceEqual("IEND"u8);
            if (name.SequenceEqual("IDAT"u8)) packed.Write(file, at + 8, length);
            else if (!hasEnd && at > signatureSize) return false;
            at += length + around;
        }
        packed.Position = 0;
        byte[] row = new byte[1 + width * 4];
        using var rows = new ZLibStream(packed, CompressionMode.Decompress);
        for (int y = 0; y < height; y++)
            if (rows.ReadAtLeast(row, row.Length, throwOnEndOfStream: false) < row.Length || row[0] > lastFilter) return false;
        return rows.ReadByte() < 0;
    }
}
