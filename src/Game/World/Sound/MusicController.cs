namespace PexloGames;

/// <summary>Plays one piece of music at a time, and lets another come in and go again over it.</summary>
[Order(Created = -50)]
public sealed class MusicController : Component
{
    const float SecondsOut = 1, SecondsIn = 3, SecondsBackFromBlend = 2;

    static readonly PerGame<MusicController?> live = new(() => null);

    public MixerGroup? musicGroup;
    public AudioSource audioSource1 = null!, audioSource2 = null!;

    Routine? fadeOut, fadeIn, blend, returnFade, nextClip;

    public static MusicController? Instance => live.Value.Alive();

    /// <summary>The share of the second piece while both sound.</summary>
    public float blendPercent { get; set; }
    public bool Muted { get; private set; }
    public bool IsBlending => blend is { HasEnded: false };

    public void SetMute(bool mute) => audioSource1.mute = audioSource2.mute = Muted = mute;

    public void PlayClip(AudioClip? clip)
    {
        StopCoroutines();
        Begin(clip, 1);
    }

    /// <summary>The old piece goes, then the new one comes.</summary>
    public void FadeToClip(AudioClip? clip, float duration)
    {
        FadeOutMusic(SecondsOut);
        nextClip = After(Wait.Seconds(SecondsOut), () => FadeInMusic(clip, SecondsIn));
    }

    public void FadeInMusic(AudioClip? clip, float duration)
    {
        Stop(fadeOut);
        if (IsRunning(returnFade))
        {
            Stop(returnFade);
            StopMusicVolumeBlend(true);
        }
        Begin(clip, 0);
        fadeIn = Start(Fade(1, duration));
    }

    /// <summary>The piece goes on, unheard.</summary>
    public void FadeOutMusic(float duration)
    {
        StopCoroutines();
        fadeOut = Start(Fade(0, duration));
    }

    /// <summary>From now on blendPercent says how much of the second piece is heard.</summary>
    public void StartMusicVolumeBlend(AudioClip? blendClip)
    {
        if (IsBlending)
        {
            Stop(blend);
            audioSource2.volume = 0;
        }
        bool goesOn = audioSource2.IsPlaying && audioSource2.clip == blendClip;
        audioSource2.clip = blendClip;
        if (!goesOn) audioSource2.Play();
        blend = Start(Blend());
    }

    public void StopMusicVolumeBlend(bool instantly)
    {
        Stop(blend);
        if (instantly) (audioSource1.volume, audioSource2.volume) = (1, 0);
        else
        {
            Stop(returnFade);
            returnFade = Start(ReturnFromBlend());
        }
    }

    public bool IsClipPlaying(AudioClip? audioClip) => audioSource1.clip == audioClip;
    public bool IsClipPlaying(string? audioClipName) => GetPlayingClipName() == audioClipName;
    public bool IsFadingFromClip(AudioClip? clip) => IsClipPlaying(clip) && IsRunning(fadeOut);
    public bool IsFadingFromClip(string? clipName) => IsClipPlaying(clipName) && IsRunning(fadeOut);
    public string? GetPlayingClipName() => audioSource1.clip?.Name;

    protected override void OnCreated()
    {
        live.Value = this;
        audioSource1.ignoresListenerPause = audioSource2.ignoresListenerPause = true;
        if (SoundManager.Instance is { } manager) SetMute(manager.MusicMuted);
    }

    static bool IsRunning(Routine? routine) => routine is { HasEnded: false };

    void Begin(AudioClip? clip, float volume)
    {
        (audioSource1.clip, audioSource1.volume) = (clip, volume);
        audioSource1.Play();
    }

    void StopCoroutines()
    {
        if (IsBlending) StopMusicVolumeBlend(true);
        if (IsRunning(returnFade))
        {
            Stop(returnFade);
            StopMusicVolumeBlend(true);
        }
        Stop(fadeIn);
        Stop(fadeOut);
        Stop(nextClip);
    }

    IEnumerator<Wait> Fade(float to, float duration)
    {
        float from = audioSource1.volume;
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Time.Delta;
            audioSource1.volume = Numbers.Lerp(from, to, elapsed / duration);
            yield return Wait.NextFrame;
        }
        audioSource1.volume = to;
    }

    IEnumerator<Wait> Blend()
    {
        while (true)
        {
            (audioSource2.volume, audioSource1.volume) = (blendPercent, 1 - blendPercent);
            yield return Wait.NextFrame;
        }
    }

    IEnumerator<Wait> ReturnFromBlend()
    {
        var (music, other) = (audioSource1.volume, audioSource2.volume);
        for (float elapsed = 0; elapsed < SecondsBackFromBlend;)
        {
            elapsed += Time.Delta;
            float share = elapsed / SecondsBackFromBlend;
            (audioSource1.volume, audioSource2.volume) = (Numbers.Lerp(music, 1, share), Numbers.Lerp(other, 0, share));
            yield return Wait.NextFrame;
        }
        audioSource1.volume = 1;
    }
}
