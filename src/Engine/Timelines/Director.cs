namespace Engine;

/// <summary>
/// Plays the tracks on its object. However it ends, by itself, by <see cref="Stop"/> or because its object is destroyed, everything gets
/// the state of the timeline's end.
/// </summary>
public sealed class Director : Component
{
    /// <summary>If it is 0, the timeline ends with its last clip.</summary>
    public float seconds;
    public bool playsWhenEnabled;

    /// <summary>Raised once for each time it was played, however it ends.</summary>
    public Signal<Director> Stopped { get; } = new();

    Track[] tracks = [];

    public bool IsPlaying { get; private set; }

    /// <summary>The seconds since the start.</summary>
    public float Time { get; private set; }

    public float Duration
    {
        get
        {
            float last = 0;
            foreach (var track in Object.GetAll<Track>()) last = Math.Max(last, track.End);
            return seconds > 0 ? seconds : last;
        }
    }

    /// <summary>Plays from the beginning, even if it is playing already.</summary>
    public void Play()
    {
        Stop();
        IsPlaying = true;
        Time = 0;
        tracks = [.. Object.GetAll<Track>().Where(track => track.Enabled)];
        foreach (var track in tracks) track.Begin(Duration);
    }

    public void Stop()
    {
        if (!IsPlaying) return;

        IsPlaying = false;
        foreach (var track in tracks) track.Finish();
        Stopped.RaiseGuarded(this);
    }

    protected internal override void OnEnabled()
    {
        if (playsWhenEnabled) Play();
    }

    protected internal override void OnDisabled() => Stop();

    internal void Step()
    {
        if (!IsPlaying) return;

        // A track may stop the game's time, but not the timeline.
        bool isFrozen = Engine.Time.Delta == 0 && Array.Exists(tracks, static track => track.FreezesGame);
        foreach (var track in tracks)
            if (IsPlaying) track.Play(Time);
        Time += isFrozen ? Engine.Time.RealDelta : Engine.Time.Delta;
        if (IsPlaying && Time >= Duration) Stop();
    }
}
