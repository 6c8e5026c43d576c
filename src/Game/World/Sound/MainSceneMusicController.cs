namespace PexloGames;

/// <summary>Chooses the music: pieces of the current area, and others during a fight.</summary>
public sealed class MainSceneMusicController : Component
{
    const string bundles = "assets/music/";

    /// <summary>The last blow and the fall are heard before the fanfare.</summary>
    const float secondsToFanfare = 1.2f;

    /// <summary>The pieces for a scene. One is chosen at random.</summary>
    [ContentRecord]
    public sealed class AudioClipsAndSceneReference
    {
        public SceneReference sceneReference = new();
        public List<string> audioClipNames = [];
    }

    public EnvironmentSceneChanger environmentSceneChanger = null!;

    /// <summary>Pieces that replace those of the area.</summary>
    public List<AudioClipsAndSceneReference> audioClipsBySceneRefernece = [];
    public string[] battleMusciClipsNames = [];

    /// <summary>Played over the end of the battle music.</summary>
    public AudioClip? fightOver;

    Rider? rider;
    Routine? fanfare, pursuit;

    /// <summary>The number of the latest request. Music that arrives for an earlier one is ignored.</summary>
    int lastRequest;

    public DinoRuntimeSet? dinoRunTimeSet { get; private set; }

    protected override void OnCreated()
    {
        foreach (var area in AreaProgressionData.Instance.areaList)
            if (!audioClipsBySceneRefernece.Exists(listed => listed.sceneReference == area.scene))
                audioClipsBySceneRefernece.Add(new() { sceneReference = area.scene, audioClipNames = area.music });
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewSceneLoaded);
    }

    protected override void OnStarted()
    {
        Hear(LoadingScreenController.Instance?.OnZoneLoadScreenShow, OnZoneLoadScreenShow);
        rider = Game.LocalRider;
        if (rider.Alive() is not { } local) return;

        Hear(local.OnInCombatChanged, OnInCombatChanged);
        Hear(local.OnPlayerKilled, OnPlayerKilled);
        Hear(local.OnPlayerDinoKilled, OnPlayerDinoKilled);
        Hear(local.OnPlayerRespawned, OnPlayerRespawned);
    }

    protected override void OnEnabled() =>
        FadeInSceneMusic((AreaController.Instance?.currentlyLoadedAreas.Values.FirstOrDefault()?.Object ?? Object).Scene!.Path);

    void OnNewSceneLoaded(SceneReference scene)
    {
        if (!Enabled) return;

        if (MusicController.Instance is { } music && battleMusciClipsNames.Any(music.IsClipPlaying)) music.FadeOutMusic(0); // that fight stayed behind
        dinoRunTimeSet = AreaController.Instance?.currentlyLoadedAreas.Values.FirstOrDefault(area => area.Object.Scene == Scenes.Active)?.DinoRuntimeSet;
        FadeInSceneMusic(scene.ScenePath);
    }

    void OnZoneLoadScreenShow()
    {
        if (Enabled) SoundManager.Instance?.DoGlobalFade(false, 3);
    }

    void FadeInSceneMusic(string scenePath)
    {
        SoundManager.Instance?.DoGlobalFade(true, 1);
        PlaySceneMusic(scenePath, fadeToClip: false);
    }

    void PlaySceneMusic(string scenePath, bool fadeToClip)
    {
        foreach (var entry in audioClipsBySceneRefernece)
            if (entry.sceneReference.ScenePath == scenePath && entry.audioClipNames.Count > 0)
                Load(entry.audioClipNames[Chance.Range(0, entry.audioClipNames.Count)], (music, clip) => Change(music, clip, fadeToClip));
    }

    static void Change(MusicController music, AudioClip clip, bool fadeToClip)
    {
        if (music.IsClipPlaying(clip) && !music.IsFadedOut) return;

        if (music.GetPlayingClipName() is { } old) GenericAssetLoader.Instance?.UnloadBundle(bundles + old.ToLowerInvariant(), false, false);
        if (fadeToClip && !music.IsBlending) music.FadeToClip(clip, 1, isCalm: true);
        else Play(music, clip, isCalm: true);
    }

    /// <summary>A page may have music of its own. Then the piece runs on silently until the page closes.</summary>
    static void Play(MusicController music, AudioClip clip, bool isCalm)
    {
        if (music.IsBlending) music.FadeInMusic(clip, 0, isCalm);
        else music.PlayClip(clip, isCalm);
    }

    void PlayBattleMusic()
    {
        if (battleMusciClipsNames.Length == 0 || MusicController.Instance is not { } playing) return;
        if (battleMusciClipsNames.Any(name => playing.IsClipPlaying(name) && !playing.IsFadingFromClip(name)))
        {
            lastRequest++; // so that the music after the fight waits for the end of this one
            return;
        }

        Load(battleMusciClipsNames[Chance.Range(0, battleMusciClipsNames.Length)], static (music, clip) => Play(music, clip, isCalm: false));
    }

    /// <summary>Loads a piece and passes it on. If it is missing, or another one was requested meanwhile, the music does not change.</summary>
    void Load(string name, Action<MusicController, AudioClip> play)
    {
        int request = ++lastRequest;
        GenericAssetLoader.Instance?.LoadAssetAsync<AudioClip>(bundles + name.ToLowerInvariant(), name, clip =>
        {
            if (clip is not null && request == lastRequest && IsAlive && MusicController.Instance is { } music) play(music, clip);
        });
    }

    void OnInCombatChanged(bool inCombat)
    {
        Stop(pursuit);
        if (inCombat) PlayBattleMusic();
        else if (SceneLoader.loadingScene) return; // nobody has won, and the next area begins its own music
        else if (rider.Alive() is { IsAttacked: true }) pursuit = After(Wait.Until(() => rider.Alive() is not { IsAttacked: true }), () => OnInCombatChanged(false));
        else
        {
            bool isAlive = rider.Alive()?.CurrentBattleEntity is { IsDead: false };
            if (isAlive && MusicController.Instance is { Muted: false } music && battleMusciClipsNames.Any(music.IsClipPlaying))
                fanfare = After(Wait.Seconds(secondsToFanfare), PlayFanfare);
            PlaySceneMusic(environmentSceneChanger.CurrentRoomScene.ScenePath, fadeToClip: true);
        }
    }

    void PlayFanfare()
    {
        if (MusicController.Instance is { IsBlending: false } && rider.Alive() is { IsFighting: false, CurrentBattleEntity.IsDead: false })
            SoundManager.Instance?.PlayOnce(fightOver, 1);
    }

    void OnPlayerKilled(Rider killed) => LeaveToFilm();
    void OnPlayerDinoKilled(Dino dino) => LeaveToFilm();

    /// <summary>The film of a defeat has a piece of its own, which the end of the fight must not replace.</summary>
    void LeaveToFilm()
    {
        Unhear(rider.Alive()?.OnInCombatChanged, OnInCombatChanged);
        Stop(pursuit);
        lastRequest++;
    }

    void OnPlayerRespawned()
    {
        Hear(rider.Alive()?.OnInCombatChanged, OnInCombatChanged);
        Stop(fanfare); // the next match has ended his fight
        PlaySceneMusic(environmentSceneChanger.CurrentRoomScene.ScenePath, fadeToClip: false);
    }
}
