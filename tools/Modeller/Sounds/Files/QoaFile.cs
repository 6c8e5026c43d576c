using System.Buffers.Binary;

namespace Modeller.Sounds;

/// <summary>
/// Writes sounds a fifth as big as they would be otherwise: slices of 20 samples, each guessed from the four before it, with the error in
/// three bits.
/// </summary>
static class QoaFile
{
    const int sliceSamples = 20, frameSamples = 256 * sliceSamples;

    public static void Write(string path, Clip clip) => File.WriteAllBytes(path, Pack(clip, clip.ToWholeNumbers(), out _));

    /// <summary>Where the errors would be heard, the sound gets twice as many samples: each is easier to guess, and most of the errors are too high to hear.</summary>
    public static void WriteClean(string path, Clip clip)
    {
        short[] samples = clip.ToWholeNumbers();
        byte[] packed = Pack(clip, samples, out short[] heard);
        if (Ear.Notices(samples, heard, clip.Channels, clip.Rate)) Write(path, clip.AtTwiceTheRate());
        else File.WriteAllBytes(path, packed);
    }

    static byte[] Pack(Clip clip, short[] samples, out short[] heard)
    {
        int channels = clip.Channels, count = samples.Length / channels;
        var coders = Enumerable.Range(0, channels).Select(_ => new QoaCoder()).ToArray();
        heard = new short[samples.Length];
        if (clip.Loops) Encode(Stream.Null, Math.Max(0, count - frameSamples) / sliceSamples * sliceSamples, count, heard); // so that its start is guessed from its end

        using var file = new MemoryStream();
        Write(file, 0x716f6166UL << 32 | (uint)count);
        for (int start = 0; start < count; start += frameSamples)
        {
            int length = Math.Min(frameSamples, count - start), slices = (length + sliceSamples - 1) / sliceSamples;
            Write(file, (ulong)channels << 56 | (ulong)clip.Rate << 32 | (ulong)length << 16 | (uint)(8 + channels * (16 + slices * 8)));
            foreach (var coder in coders)
            {
                Write(file, coder.PackedHistory);
                Write(file, coder.PackedWeights);
            }
            Encode(file, start, start + length, heard);
        }
        return file.ToArray();

        void Encode(Stream file, int from, int end, short[] heard)
        {
            for (int slice = from; slice < end; slice += sliceSamples)
                for (int channel = 0; channel < channels; channel++)
                {
                    int length = Math.Min(sliceSamples, end - slice);
                    Write(file, coders[channel].Encode(samples, slice * channels + channel, channels, length));
                    for (int i = 0; i < length; i++) heard[(slice + i) * channels + channel] = coders[channel].Heard[i];
                }
        }
    }

    static void Write(Stream file, ulong number)
    {
        Span<byte> bytes = stackalloc byte[sizeof(ulong)];
        BinaryPrimitives.WriteUInt64BigEndian(bytes, number);
        file.Write(bytes);
    }
}
