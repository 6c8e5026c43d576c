namespace Engine;

/// <summary>A sound that is playing. Its source updates it in every frame, and the speakers follow.</summary>
public sealed class Voice
{
    internal Voice(AudioSource source, AudioClip clip, bool loops, float scale, float at)
    {
        Source = source;
        Clip = clip;
        Loops = loops;
        Scale = scale;
        At = at;
    }

    public AudioSource Source { get; }
    public AudioClip Clip { get; }
    public bool Loops { get; }

    /// <summary>0 to 1.</summary>
    public float Volume { get; internal set; }

    /// <summary>2 is an octave higher and takes half the time.</summary>
    public float Pitch { get; internal set; } = 1;

    /// <summary>From -1 (left) to 1 (right).</summary>
    public float Side { get; internal set; }

    /// <summary>True while it is paused.</summary>
    public bool IsHeld { get; internal set; }

    public bool HasEnded { get; internal set; }

    /// <summary>The current position in seconds.</summary>
    public float At { get; private set; }

    internal float Scale { get; }

    internal void Advance(float seconds)
    {
        At += seconds * Pitch;
        if (At < Clip.Length) return;
        if (Loops) At -= Clip.Length;
        else HasEnded = true;
    }
}

/// <summary>The output for sounds. Without it the game runs the same, but silently.</summary>
public interface ISpeakers
{
    /// <summary>Called once per frame. Voices that have ended are in the list for the last time.</summary>
    void Play(IReadOnlyList<Voice> voices);
}
