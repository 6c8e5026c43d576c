using System.Buffers.Binary;

namespace Modeller.Sounds;

/// <summary>Writes music a fifth as big as it would be otherwise: slices of 20 samples, each guessed from the four before it, with the error in three bits.</summary>
static class QoaFile
{
    const int SliceSamples = 20, FrameSamples = 256 * SliceSamples;

    public static void Write(string path, Clip clip)
    {
        short[] samples = clip.ToWholeNumbers();
        int channels = clip.Channels, count = samples.Length / channels;
        var coders = Enumerable.Range(0, channels).Select(_ => new QoaCoder()).ToArray();
        using var file = new BufferedStream(File.Create(path), 1 << 16);
        Write(file, 0x716f6166UL << 32 | (uint)count);
        for (int start = 0; start < count; start += FrameSamples)
        {
            int length = Math.Min(FrameSamples, count - start), slices = (length + SliceSamples - 1) / SliceSamples;
            Write(file, (ulong)channels << 56 | (ulong)clip.Rate << 32 | (ulong)length << 16 | (uint)(8 + channels * (16 + slices * 8)));
            foreach (var coder in coders)
            {
                Write(file, coder.PackedHistory);
                Write(file, coder.PackedWeights);
            }
            for (int slice = 0; slice < length; slice += SliceSamples)
                for (int channel = 0; channel < channels; channel++)
                    Write(file, coders[channel].Encode(samples, (start + slice) * channels + channel, channels, Math.Min(SliceSamples, length - slice)));
        }
    }

    static void Write(Stream file, ulong number)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ulong)];
        BinaryPrimitives.WriteUInt64BigEndian(bytes, number);
        file.Write(bytes);
    }
}
