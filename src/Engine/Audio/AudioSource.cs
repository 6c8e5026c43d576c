namespace Engine;

/// <summary>Plays sounds at the position of its object. While that is hidden, nobody hears them.</summary>
public sealed class AudioSource : Component
{
    public AudioClip? clip;

    /// <summary>0 to 1.</summary>
    public float volume = 1;

    /// <summary>A pitch of 2 is an octave higher and twice as fast.</summary>
    public float pitch = 1;
    public bool mute;
    public bool loop;

    /// <summary>True if it plays whenever it is enabled.</summary>
    public bool playsAtOnce;

    /// <summary>From 0 (the same everywhere) to 1 (comes from the object's position).</summary>
    public float spatialBlend;

    /// <summary>The distance up to which it has its full volume, and the one from which it cannot be heard.</summary>
    public float minDistance = 1;
    public float maxDistance = 500;

    /// <summary>True if it continues while the listener is paused.</summary>
    public bool ignoresListenerPause;
    public MixerGroup? output;

    readonly List<Voice> voices = [];
    Voice? main;

    /// <summary>True while any of its sounds is playing, even at volume 0.</summary>
    public bool IsPlaying => voices.Count > 0;

    /// <summary>The position in its own clip, in seconds.</summary>
    public float PlayedTo => main is { HasEnded: false } ? main.At : 0;

    /// <summary>Plays from the beginning or from a time in seconds, even if it is playing already.</summary>
    public void Play(float from = 0)
    {
        End(main);
        main = clip is null || !IsActive || Object.IsHidden && !loop ? null : Begin(new Voice(this, clip, loop, 1, from));
    }

    public void Stop()
    {
        foreach (var voice in voices) voice.HasEnded = true;
        voices.Clear();
    }

    /// <summary>Plays a clip once, in addition to other sounds. It uses the source's volume and mute.</summary>
    public void PlayOnce(AudioClip? clip, float volumeScale = 1)
    {
        if (clip is not null && IsActive && !Object.IsHidden) Begin(new Voice(this, clip, false, volumeScale, 0));
    }

    protected internal override void OnEnabled()
    {
        if (playsAtOnce) Play();
    }

    protected internal override void OnDisabled() => Stop();

    Voice Begin(Voice voice)
    {
        voices.Add(voice);
        AudioSteps.Begin(voice);
        Follow(voice);
        return voice;
    }

    void End(Voice? voice)
    {
        if (voice is null) return;
        voice.HasEnded = true;
        voices.Remove(voice);
    }

    internal void Follow()
    {
        for (int i = voices.Count - 1; i >= 0; i--)
        {
            Follow(voices[i]);
            if (!voices[i].IsHeld) voices[i].Advance(Time.RealDelta);
            if (voices[i].HasEnded) voices.RemoveAt(i);
        }
    }

    void Follow(Voice voice)
    {
        var (nearness, side) = AudioListener.Hear(Object.Position, minDistance, maxDistance);
        voice.Volume = mute || Object.IsHidden ? 0 : Math.Clamp(volume * voice.Scale * Mixer.Gain(output) * float.Lerp(1, nearness, spatialBlend), 0, 1);
        voice.Side = side * spatialBlend;
        voice.Pitch = MathF.Max(0.01f, pitch);
        voice.IsHeld = AudioListener.IsPaused && !ignoresListenerPause && !Object.IsInInterface;
    }
}
