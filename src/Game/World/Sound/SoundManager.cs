namespace PexloGames;

/// <summary>Plays the sounds of the interface and of things without an audio source, and mutes them. It lives as long as the game.</summary>
[Order(Created = -70)]
public sealed partial class SoundManager : Component
{
    const string SFX_MUTED = "SfxMuted", MUSIC_MUTED = "MusicMuted";

    /// <summary>How much a sound of the interface tells about an action. If several are requested for one click, the highest value plays.</summary>
    enum Telling { Nothing, Pressed, Back, Forward, Popup, Answer, Outcome }

    /// <summary>The number of frames after a click in which all sounds for it have been requested.</summary>
    const int framesOfDeed = 2;

    static readonly PerGame<SoundManager?> live = new(() => null);

    // Sounds of the interface
    public AudioClip? generalButtonClick, generalBackButtonClick, acceptButtonClick, rejectButtonClick, popupOpened, popupClosed;
    public AudioClip? resourcesIncreasingCounter, resourcesDecreasingCounter, gainCoins, spendCoins, gainGems, spendGems;
    public AudioClip? WhistleSound, showInfo, playerRankUp, travel;

    /// <summary>The distances between which a sound without a source of its own fades out.</summary>
    public float oneShotAudioMinDist = 5, oneShotAudioMaxDist = 25;

    /// <summary>All sounds pass through the first group. All but the music also pass through the second, which is used for muting.</summary>
    public MixerGroup? masterGroup, effectsGroup;

    AudioSource? sfxLoopSource;
    AudioClip? deed, lastOnce;
    Telling deedTells;
    long lastOnceFrame, deedFrame;
    float startingMasterVolume;
    Routine? globalFade;

    /// <summary>Raised when the effects are muted or unmuted, and once at the start.</summary>
    public Signal OnSfxMuteStateChanged { get; } = new();

    public static SoundManager? Instance => live.Value.Alive();

    /// <summary>True while the area changes. No sound is played then.</summary>
    public bool muteAllSfx { get; set; }
    public bool playMovementSounds { get; private set; } = true;
    public bool SfxMuted { get; private set; }
    public bool MusicMuted { get; private set; }
    public AudioSource? sfxOneShotSource { get; private set; }

    /// <summary>Requests the sound of a button. If the click causes another sound, only that one plays.</summary>
    public void PlayPressedButton() => PlayForDeed(generalButtonClick, Telling.Pressed);
    public void PlayForwardButton() => PlayForDeed(generalButtonClick, Telling.Forward);
    public void PlayBackButton() => PlayForDeed(generalBackButtonClick, Telling.Back);
    public void PlayPopupOpened() => PlayForDeed(popupOpened, Telling.Popup);
    public void PlayAcceptButton() => PlayForDeed(acceptButtonClick, Telling.Answer);
    public void PlayRejectButton() => PlayForDeed(rejectButtonClick, Telling.Answer);
    public void PlayResourcesIncreasingCounter() => PlayOnce(resourcesIncreasingCounter, 1);
    public void PlayResourcesDecreasingCounter() => PlayOnce(resourcesDecreasingCounter, 1);
    public void PlaySpendGold() => PlayForDeed(spendCoins, Telling.Outcome);
    public void PlaySpendGems() => PlayForDeed(spendGems, Telling.Outcome);
    public void PlayTravel() => PlayOnce(travel, 1);
    public void PlayPageOpened(AudioClip? sound) => PlayForDeed(sound, Telling.Outcome);
    public void PlayRankUp() => PlayForDeed(playerRankUp, Telling.Outcome);

    /// <summary>Plays while a counter counts up.</summary>
    public void ToggleResourcesIncreasingLoop(bool toggle) => ToggleLoop(resourcesIncreasingCounter, toggle);

    public void PlayOnce(AudioClip? clip, float volume) => PlayOnce(clip, sfxOneShotSource, volume, 1);
    public void PlayOnce(AudioSource? source, float volume) => PlayOnce(source?.clip, source, volume, 1);

    /// <summary>A source that is playing keeps its clip, and the new clip plays over it at the source's volume.</summary>
    public void PlayOnce(AudioClip? clip, AudioSource? source, float volume, float pitch)
    {
        if (muteAllSfx || source.Alive() is not { } on) return;

        on.pitch = pitch;
        if (IsOwn(on))
        {
            if (clip == lastOnce && lastOnceFrame == Time.Frame) return; // the same sound twice in one frame would only be louder

            lastOnce = clip;
            lastOnceFrame = Time.Frame;
            sfxOneShotSource!.PlayOnce(clip, volume);
            return;
        }
        if (on.IsPlaying)
        {
            on.PlayOnce(clip);
            return;
        }
        on.volume = volume;
        on.loop = false;
        on.clip = clip;
        on.Play();
    }

    public void PlayRandomOnce(AudioClip[] audioclips, AudioSource? source, float volume)
    {
        if (audioclips.Length > 0) PlayOnce(audioclips[Chance.Range(0, audioclips.Length)], source, volume, 1);
    }

    public void PlayOnceRandomPitchVolume(AudioClip? clip, AudioSource? source, float volume, float volumeVariance, float pitchVariance) =>
        PlayOnce(clip, source, Chance.Range((1 - Math.Clamp(volumeVariance, 0, 1)) * volume, volume), 1 + Chance.Range(-pitchVariance, pitchVariance));

    /// <summary>Without a clip, the source plays its own from the beginning.</summary>
    public void PlaySource(AudioSource? source, AudioClip? clip, float volume)
    {
        if (source.Alive() is not { } on) return;

        on.Stop();
        on.clip = clip ?? on.clip;
        on.volume = volume;
        on.Play();
    }

    public void PlayLoop(AudioSource? source, AudioClip? clip)
    {
        source.Alive()?.loop = true;
        PlaySource(source, clip, 1);
    }

    /// <summary>Plays a loop from this source, which may move.</summary>
    public void PlaySfxLoop(AudioClip? clip, AudioSource? source) => PlayLoop(source, clip);

    /// <summary>Stops the source only if it is playing this clip.</summary>
    public void StopSound(AudioClip? clip, AudioSource? source)
    {
        if (source.Alive() is { IsPlaying: true } on && on.clip == clip) on.Stop();
    }

    public void SetMuteSFX(bool mute)
    {
        SfxMuted = mute;
        Preferences.Plain.SetBool(SFX_MUTED, mute);
        ApplyMute();
        OnSfxMuteStateChanged.Raise();
    }

    public void SwitchSfxMuted() => SetMuteSFX(!SfxMuted);

    public void SetMuteMusic(bool mute)
    {
        MusicMuted = mute;
        Preferences.Plain.SetBool(MUSIC_MUTED, mute);
        MusicController.Instance?.SetMute(mute);
    }

    public void AllowMovementSounds(bool allow) => playMovementSounds = allow;

    /// <summary>Fades all sounds in or out.</summary>
    public void DoGlobalFade(bool fadeIn, float duration)
    {
        Stop(globalFade);
        globalFade = Start(Fade(fadeIn ? startingMasterVolume : Mixer.Silence, duration));
    }

    protected override void OnCreated()
    {
        if (!live.Claim(this))
        {
            Objects.Destroy(Object);
            return;
        }
        Scenes.KeepOverLoads(Object);
        startingMasterVolume = Mixer.Volume(MasterKey);
    }

    protected override void OnStarted()
    {
        var sources = Object.GetAll<AudioSource>().ToArray();
        sfxLoopSource = sources.ElementAtOrDefault(0) ?? Object.Add<AudioSource>();
        sfxOneShotSource = sources.ElementAtOrDefault(1) ?? Object.Add<AudioSource>();
        sfxLoopSource.ignoresListenerPause = sfxOneShotSource.ignoresListenerPause = true;
        ReadMutes();
        Hear(Scenes.Loaded, OnSceneWasLoaded);
        Hear(TimeScaleUtility.TimeScaleChanged, PauseWithTime);
    }

    protected override void LateTick()
    {
        if (deedTells == Telling.Nothing || Time.Frame < deedFrame + framesOfDeed) return;

        if (deedTells != Telling.Pressed || lastOnceFrame < deedFrame) PlayOnce(deed, 1);
        deedTells = Telling.Nothing;
    }

    string MasterKey => masterGroup?.volumeKey ?? "MasterVolume";

    bool IsOwn(AudioSource source) => source == sfxOneShotSource || source == sfxLoopSource;

    /// <summary>Requests a sound for a click. Button, page and popup all do so, and the one that tells the most is played.</summary>
    void PlayForDeed(AudioClip? clip, Telling tells)
    {
        if (deedTells == Telling.Nothing) deedFrame = Time.Frame;
        if (tells > deedTells) (deed, deedTells) = (clip, tells);
    }

    void ToggleLoop(AudioClip? clip, bool on)
    {
        if (on) PlayLoop(sfxLoopSource, clip);
        else StopSound(clip, sfxLoopSource);
    }

    void ApplyMute()
    {
        if (effectsGroup is not null) Mixer.Mute(effectsGroup, SfxMuted);
    }

    void ReadMutes()
    {
        SfxMuted = Preferences.Plain.GetBool(SFX_MUTED);
        MusicMuted = Preferences.Plain.GetBool(MUSIC_MUTED);
        OnSfxMuteStateChanged.Raise();
        ApplyMute();
    }

    void OnSceneWasLoaded(Scene scene, LoadMode mode)
    {
        sfxLoopSource.Alive()?.Stop();
        sfxOneShotSource.Alive()?.Stop();
        if (scene.Path == SceneNames.INIT_SCENE) BeginAnew();
    }

    /// <summary>The last game fell silent on its way here, and nobody is left to end that. The saves may have been deleted.</summary>
    void BeginAnew()
    {
        muteAllSfx = false;
        DoGlobalFade(fadeIn: true, 1);
        ReadMutes();
    }

    static void PauseWithTime(object? sender, TimeScaleEventArgs args) => AudioListener.IsPaused = Time.Scale == 0;

    IEnumerator<Wait> Fade(float to, float duration)
    {
        float from = Mixer.Volume(MasterKey);
        for (float elapsed = 0; elapsed < duration;)
        {
            elapsed += Time.Delta;
            Mixer.SetVolume(MasterKey, Numbers.Lerp(from, to, elapsed / duration));
            yield return Wait.NextFrame;
        }
    }
}
