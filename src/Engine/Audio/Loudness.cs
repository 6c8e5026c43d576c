namespace Engine;

/// <summary>
/// The last step of the mix, the same for speakers and recordings: raises the volume and keeps the peaks below full scale. It looks a few
/// milliseconds ahead, so that it gets softer before a peak and not at it.
/// </summary>
public sealed class Loudness
{
    /// <summary>
    /// What the mix is raised by, and the highest sample that leaves it (-1.2 dB). Placing a sound between left and right has taken a third of
    /// its volume before.
    /// </summary>
    const float gain = 1.9f, top = 0.87f;

    /// <summary>Samples to look ahead (5 ms), and how fast the volume comes back after a peak (within about 0.1 s).</summary>
    const int ahead = 240;
    const float recovery = 1 / 5000f;

    /// <summary>How fast everything is faded out and in (within about 0.1 s).</summary>
    const float fading = 1 / 5000f;

    readonly float[] waiting = new float[ahead * 2], volumes = new float[ahead];
    double sum = ahead;
    float volume = 1, heard = 1;
    int at, samplesHeld;

    /// <summary>True while nobody wants to hear the game.</summary>
    public bool IsSilent { get; set; }

    public Loudness() => Array.Fill(volumes, 1);

    /// <summary>Changes a part of the mix in place. Left and right take turns.</summary>
    public void Finish(Span<float> mix)
    {
        for (int i = 0; i + 1 < mix.Length; i += 2)
        {
            float left = mix[i] * gain, right = mix[i + 1] * gain;
            Follow(MathF.Max(MathF.Abs(left), MathF.Abs(right)));

            // The average over all samples that are waiting is never above what the oldest one needs.
            sum += volume - volumes[at];
            volumes[at] = volume;
            int next = (at + 1) % ahead;
            (waiting[at * 2], waiting[at * 2 + 1]) = (left, right);
            heard = Numbers.Toward(heard, IsSilent ? 0 : 1, fading);
            float now = (float)(sum / ahead) * heard;
            (mix[i], mix[i + 1]) = (waiting[next * 2] * now, waiting[next * 2 + 1] * now);
            at = next;
        }
    }

    /// <summary>Gets softer at once for a peak, stays so until it has left, and then recovers slowly.</summary>
    void Follow(float peak)
    {
        if (peak > top)
        {
            volume = MathF.Min(volume, top / peak);
            samplesHeld = ahead;
        }
        else if (samplesHeld > 0) samplesHeld--;
        else volume += (1 - volume) * recovery;
    }
}
