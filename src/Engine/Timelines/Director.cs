namespace Engine;

/// <summary>
/// Plays the tracks on its object and directly below it. However it ends, by itself, by Stop or because its object goes, the world
/// is left as the end leaves it.
/// </summary>
[Unfinished("timelines")]
public sealed class Director : Component
{
    /// <summary>Without a length it ends with its last clip.</summary>
    public float seconds;
    public bool playsWhenEnabled;

    /// <summary>Once for each play, however it ends.</summary>
    public event Action<Director>? Stopped { add { } remove { } }

    public bool IsPlaying => false;
    public float Time { get; set; }
    public float Duration => seconds;

    public void Play() { }
    public void Stop() { }
}
