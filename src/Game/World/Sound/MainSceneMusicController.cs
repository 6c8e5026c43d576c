namespace PexloGames;

/// <summary>Chooses the music: that of the area, and another while there is a fight.</summary>
public sealed class MainSceneMusicController : Component
{
    const string bundles = "assets/music/";

    /// <summary>The pieces of an area, of which one is chosen.</summary>
    [ContentRecord]
    public sealed class AudioClipsAndSceneReference
    {
        public SceneReference sceneReference = new();
        public List<string> audioClipNames = [];
    }

    public EnvironmentSceneChanger environmentSceneChanger = null!;

    /// <summary>What is listed here takes the place of the area's own pieces.</summary>
    public List<AudioClipsAndSceneReference> audioClipsBySceneRefernece = [];
    public string[] battleMusciClipsNames = [];

    /// <summary>The last chord of a fight, under which its music goes.</summary>
    public AudioClip? fightOver;

    Rider? rider;

    /// <summary>Only what was asked for last may still begin when it arrives.</summary>
    int lastRequest;

    public DinoRuntimeSet? dinoRunTimeSet { get; private set; }

    protected override void OnCreated()
    {
        foreach (var area in AreaProgressionData.Instance.areaList)
            if (!audioClipsBySceneRefernece.Exists(listed => listed.sceneReference == area.scene)) audioClipsBySceneRefernece.Add(new() { sceneReference = area.scene, audioClipNames = area.music });
        EnvironmentSceneChanger.NewSceneLoaded += OnNewSceneLoaded;
    }

    protected override void OnStarted()
    {
        LoadingScreenController.Instance?.OnZoneLoadScreenShow += OnZoneLoadScreenShow;
        rider = PlayerSpawner.instance?.localPlayerRiderScript;
        if (rider.Alive() is not { } local) return;

        local.OnInCombatChanged += OnInCombatChanged;
        local.OnPlayerKilled += OnPlayerKilled;
        local.OnPlayerDinoKilled += OnPlayerDinoKilled;
        local.OnPlayerRespawned += OnPlayerRespawned;
    }

    protected override void OnEnabled() => FadeInSceneMusic((AreaController.Instance?.currentlyLoadedAreas.Values.FirstOrDefault()?.Object ?? Object).Scene!.Path);

    protected override void OnDestroyed()
    {
        EnvironmentSceneChanger.NewSceneLoaded -= OnNewSceneLoaded;
        LoadingScreenController.Instance?.OnZoneLoadScreenShow -= OnZoneLoadScreenShow;
        if (rider.Alive() is not { } local) return;

        local.OnInCombatChanged -= OnInCombatChanged;
        local.OnPlayerKilled -= OnPlayerKilled;
        local.OnPlayerDinoKilled -= OnPlayerDinoKilled;
        local.OnPlayerRespawned -= OnPlayerRespawned;
    }

    void OnNewSceneLoaded(SceneReference scene)
    {
        if (!Enabled) return;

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
        if (music.IsClipPlaying(clip)) return;

        if (music.GetPlayingClipName() is { } old) GenericAssetLoader.Instance?.UnloadBundle(bundles + old.ToLowerInvariant(), false, false);
        if (fadeToClip) music.FadeToClip(clip, 1, isCalm: true);
        else music.PlayClip(clip, isCalm: true);
    }

    void PlayBattleMusic()
    {
        if (battleMusciClipsNames.Length == 0 || MusicController.Instance is not { } playing) return;
        if (battleMusciClipsNames.Any(name => playing.IsClipPlaying(name) && !playing.IsFadingFromClip(name)))
        {
            lastRequest++; // whatever was to follow the fight must wait for its end
            return;
        }

        Load(battleMusciClipsNames[Chance.Range(0, battleMusciClipsNames.Length)], static (music, clip) => music.PlayClip(clip));
    }

    /// <summary>A piece that is missing, or comes when another was asked for meanwhile, changes nothing.</summary>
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
        if (inCombat) PlayBattleMusic();
        else if (rider.Alive()?.CurrentBattleEntity is not { IsBeingTargetted: true })
        {
            bool isAlive = rider.Alive()?.CurrentBattleEntity is { IsDead: false };
            if (isAlive && MusicController.Instance is { Muted: false } music && battleMusciClipsNames.Any(music.IsClipPlaying)) SoundManager.Instance?.PlayOnce(fightOver, 1);
            PlaySceneMusic(environmentSceneChanger.CurrentRoomScene.ScenePath, fadeToClip: true);
        }
    }

    void OnPlayerKilled(Rider killed) => killed.OnInCombatChanged -= OnInCombatChanged;

    void OnPlayerDinoKilled(Dino dino)
    {
        rider.Alive()?.OnInCombatChanged -= OnInCombatChanged;
    }

    void OnPlayerRespawned()
    {
        if (rider.Alive() is { } local)
        {
            local.OnInCombatChanged -= OnInCombatChanged; // it may have died twice
            local.OnInCombatChanged += OnInCombatChanged;
        }
        PlaySceneMusic(environmentSceneChanger.CurrentRoomScene.ScenePath, fadeToClip: false);
    }
}
