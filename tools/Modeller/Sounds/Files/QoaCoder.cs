namespace Modeller.Sounds;

/// <summary>Encodes one channel. Each sample is predicted from the last four, and the prediction adapts in the same way as in the decoder.</summary>
sealed class QoaCoder
{
    const int scales = 16, sliceSamples = 20;

    static readonly int[] factors = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];
    static readonly double[] steps = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];

    /// <summary>The eight errors that three bits can express, for each scale.</summary>
    static readonly int[] errors = [.. factors.SelectMany(factor => steps.Select(step => (int)Math.Round(factor * step, MidpointRounding.AwayFromZero)))];

    State state = new() { Weight2 = -8192, Weight3 = 16384 };
    int lastScale;
    short[] heard = new short[sliceSamples], tried = new short[sliceSamples];

    /// <summary>What is heard of the last slice.</summary>
    public ReadOnlySpan<short> Heard => heard;
    public ulong PackedHistory => Pack(state.Sample0, state.Sample1, state.Sample2, state.Sample3);
    public ulong PackedWeights => Pack(state.Weight0, state.Weight1, state.Weight2, state.Weight3);

    static ulong Pack(int a, int b, int c, int d) => (ulong)(ushort)a << 48 | (ulong)(ushort)b << 32 | (ulong)(ushort)c << 16 | (ushort)d;

    /// <summary>Tries all scales, starting with the last one, and uses the one with the smallest error.</summary>
    public ulong Encode(short[] samples, int start, int stride, int count)
    {
        long least = long.MaxValue;
        ulong best = 0;
        State bestState = default;
        int from = lastScale;
        for (int i = 0; i < scales; i++)
        {
            int scale = (from + i) % scales;
            var trial = state;
            if (!Try(ref trial, scale, samples, start, stride, count, least, out long error, out ulong bits)) continue;

            least = error;
            best = bits;
            bestState = trial;
            lastScale = scale;
            (heard, tried) = (tried, heard);
        }
        state = bestState;
        return best << (sliceSamples - count) * 3;
    }

    bool Try(ref State state, int scale, short[] samples, int start, int stride, int count, long least, out long error, out ulong bits)
    {
        error = 0;
        bits = (ulong)scale;
        for (int i = 0; i < count; i++)
        {
            int sample = samples[start + i * stride], guess = state.Guess(), code = Code(scale, sample - guess), told = errors[scale * 8 + code];
            int got = Math.Clamp(guess + told, short.MinValue, short.MaxValue);
            error += (long)(sample - got) * (sample - got);
            if (error >= least) return false;

            bits = bits << 3 | (uint)code;
            state.Learn(got, told);
            tried[i] = (short)got;
        }
        error += state.Penalty();
        return error < least;
    }

    /// <summary>Codes with even numbers stand for errors upwards, the odd ones after them for the same downwards.</summary>
    static int Code(int scale, int error)
    {
        int size = Math.Abs(error), at = scale * 8, code = 0;
        while (code < 6 && Math.Abs(errors[at + code + 2] - size) < Math.Abs(errors[at + code] - size)) code += 2;
        return error < 0 ? code + 1 : code;
    }

    struct State
    {
        public int Sample0, Sample1, Sample2, Sample3, Weight0, Weight1, Weight2, Weight3;

        public readonly int Guess() => (Weight0 * Sample0 + Weight1 * Sample1 + Weight2 * Sample2 + Weight3 * Sample3) >> 13;

        public void Learn(int heard, int told)
        {
            int change = told >> 4;
            Weight0 += Sample0 < 0 ? -change : change;
            Weight1 += Sample1 < 0 ? -change : change;
            Weight2 += Sample2 < 0 ? -change : change;
            Weight3 += Sample3 < 0 ? -change : change;
            (Sample0, Sample1, Sample2, Sample3) = (Sample1, Sample2, Sample3, heard);
        }

        /// <summary>Keeps the weights small enough for their 16 bits.</summary>
        public readonly long Penalty()
        {
            long size = (long)Weight0 * Weight0 + (long)Weight1 * Weight1 + (long)Weight2 * Weight2 + (long)Weight3 * Weight3;
            long over = (size >> 18) - 0x8ff;
            return over > 0 ? over * over : 0;
        }
    }
}
