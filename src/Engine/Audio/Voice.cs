namespace Engine;

/// <summary>One sound on its way to the player's ears. Its source says every frame how it sounds now; the speakers follow.</summary>
public sealed class Voice
{
    internal Voice(AudioSource source, AudioClip clip, bool loops, float scale, float at) =>
        (Source, Clip, Loops, Scale, At) = (source, clip, loops, scale, at);

    public AudioSource Source { get; }
    public AudioClip Clip { get; }
    public bool Loops { get; }

    /// <summary>0 to 1.</summary>
    public float Volume { get; internal set; }

    /// <summary>2 is an octave higher and takes half the time.</summary>
    public float Pitch { get; internal set; } = 1;

    /// <summary>-1 is left, 1 right.</summary>
    public float Side { get; internal set; }

    /// <summary>It stands still, and goes on from there.</summary>
    public bool IsHeld { get; internal set; }

    public bool HasEnded { get; internal set; }

    /// <summary>So many seconds of the clip are over.</summary>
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

/// <summary>What makes the voices heard. Without it the game is silent and otherwise the same.</summary>
public interface ISpeakers
{
    /// <summary>Once per frame. Voices that have ended are in the list for the last time.</summary>
    void Play(IReadOnlyList<Voice> voices);
}
