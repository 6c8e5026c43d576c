/*
 * Runs the main piece on audioSource1 and, during a blend, a second one on audioSource2. A new
 * main clip enters through Begin, which also remembers where a calm piece was interrupted. Fades
 * and blends are routines that write the same volumes frame by frame, so a request first stops
 * routines that would compete with it, mostly through StopCoroutines. Tick starts a calm piece
 * again after its rest.
 */
namespace PexloGames;

/// <summary>Plays one piece of music at a time, and can blend in a second one for a while.</summary>
[Order(Created = -50)]
public sealed partial class MusicController : Component
{
    const float secondsOut = 1, secondsIn = 3, secondsBackFromBlend = 2;

    static readonly PerGame<MusicController?> live = new(() => null);

    public MixerGroup? musicGroup;
    public AudioSource audioSource1 = null!, audioSource2 = null!;

    /// <summary>Seconds of silence after a calm piece, in which only the world is heard.</summary>
    public float rest = 60;

    /// <summary>Where each calm piece was interrupted. It continues from there.</summary>
    readonly Dictionary<AudioClip, float> leftAt = [];

    Routine? fadeOut, fadeIn, blend, returnFade, nextClip;
    float silence;

    public static MusicController? Instance => live.Value.Alive();

    /// <summary>The volume of the second piece while both play, from 0 to 1.</summary>
    public float blendPercent { get; set; }
    public bool Muted { get; private set; }
    public bool IsBlending => blend is { HasEnded: false };

    /// <summary>True if the piece runs on silently, or soon will.</summary>
    public bool IsFadedOut => IsRunning(fadeOut) || audioSource1.volume == 0 && !IsRunning(fadeIn) && !IsBlending;

    public void SetMute(bool mute)
    {
        audioSource1.mute = audioSource2.mute = Muted = mute;
        if (musicGroup is not null) Mixer.Mute(musicGroup, mute);
    }

    /// <summary>
    /// Ends a blend and drops a waiting clip, whereas FadeInMusic leaves a running blend in place.
    /// </summary>
    public void PlayClip(AudioClip? clip, bool isCalm = false)
    {
        StopCoroutines();
        Begin(clip, 1, isCalm);
    }

    /// <summary>Fades out the current piece and then fades in the new one.</summary>
    public void FadeToClip(AudioClip? clip, float duration, bool isCalm = false)
    {
        FadeOutMusic(secondsOut);
        // Assigned after FadeOutMusic, because that call stops whatever nextClip holds. The old
        // piece fades for 1 second, then the new one rises for 3.
        nextClip = After(Wait.Seconds(secondsOut), () => FadeInMusic(clip, secondsIn, isCalm));
    }

    public void FadeInMusic(AudioClip? clip, float duration, bool isCalm = false)
    {
        Stop(fadeOut);
        // A return from a blend still writes both volumes. It is cut short and the second piece
        // silenced before the new clip starts at 0.
        if (IsRunning(returnFade))
        {
            Stop(returnFade);
            StopMusicVolumeBlend(true);
        }
        Begin(clip, 0, isCalm);
        if (!IsBlending) fadeIn = Start(Fade(1, duration)); // otherwise the blend sets the volume
    }

    /// <summary>Fades out the piece, which keeps running silently.</summary>
    public void FadeOutMusic(float duration)
    {
        StopCoroutines();
        fadeOut = Start(Fade(0, duration));
    }

    /// <summary>Starts a second piece. <see cref="blendPercent"/> sets its volume.</summary>
    public void StartMusicVolumeBlend(AudioClip? blendClip)
    {
        if (IsBlending)
        {
            Stop(blend);
            audioSource2.volume = 0;
        }
        // The end of a blend only silences the second source and does not stop it, so the same
        // clip can go on from where it is.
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

    /// <summary>
    /// Compares the clip only, so this is also true while the piece is silent or resting.
    /// </summary>
    public bool IsClipPlaying(AudioClip? audioClip) => audioSource1.clip == audioClip;
    public bool IsClipPlaying(string? audioClipName) => GetPlayingClipName() == audioClipName;
    public bool IsFadingFromClip(string? clipName) => IsClipPlaying(clipName) && IsRunning(fadeOut);
    public string? GetPlayingClipName() => audioSource1.clip?.Name;

    protected override void OnCreated()
    {
        live.Value = this;
        // SoundManager pauses the listener when the time scale is 0. Music goes on regardless.
        audioSource1.ignoresListenerPause = audioSource2.ignoresListenerPause = true;
        if (SoundManager.Instance is { } manager) SetMute(manager.MusicMuted);
    }

    protected override void Tick()
    {
        // A looping piece does not end by itself, so in practice the count grows after calm ones.
        silence = audioSource1.IsPlaying ? 0 : silence + Time.RealDelta;
        if (silence >= rest && audioSource1.clip is not null) audioSource1.Play();
    }

    static bool IsRunning(Routine? routine) => routine is { HasEnded: false };

    void Begin(AudioClip? clip, float volume, bool isCalm)
    {
        // Must come before the clip and loop are replaced, since it reads the old ones. Only
        // pieces that do not loop are remembered; a looping one starts from 0 each time.
        if (!audioSource1.loop && audioSource1.clip is { } old) leftAt[old] = audioSource1.PlayedTo;
        audioSource1.clip = clip;
        audioSource1.volume = volume;
        audioSource1.loop = !isCalm;
        audioSource1.Play(isCalm && clip is not null ? leftAt.GetValueOrDefault(clip) : 0);
    }

    void StopCoroutines()
    {
        if (IsBlending) StopMusicVolumeBlend(true);
        // Stopped before the volumes are set to 1 and 0, or its next step would overwrite them.
        if (IsRunning(returnFade))
        {
            Stop(returnFade);
            StopMusicVolumeBlend(true);
        }
        Stop(fadeIn);
        Stop(fadeOut);
        // Otherwise the clip of an earlier FadeToClip would replace the newer request.
        Stop(nextClip);
    }

    /// <summary>
    /// Starts from the current volume, so an interrupted fade does not jump. A duration of 0 skips
    /// the loop, and with it the division, and sets the target directly.
    /// </summary>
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

    /// <summary>
    /// Has no end of its own and runs until stopped. It reads blendPercent each frame, so 0.3 gives
    /// the second piece 0.3 and the first 0.7.
    /// </summary>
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
        // Begins at the volumes the blend left. From 0.7 and 0.3, they are 0.85 and 0.15 after 1
        // of the 2 seconds.
        var (music, other) = (audioSource1.volume, audioSource2.volume);
        for (float elapsed = 0; elapsed < secondsBackFromBlend;)
        {
            elapsed += Time.Delta;
            float share = elapsed / secondsBackFromBlend;
            (audioSource1.volume, audioSource2.volume) = (Numbers.Lerp(music, 1, share), Numbers.Lerp(other, 0, share));
            yield return Wait.NextFrame;
        }
        audioSource1.volume = 1;
    }
}
