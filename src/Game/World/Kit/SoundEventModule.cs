/*
 * Chooses music for the current scene, for combat and for deaths, and passes it to the
 * MusicController. Handlers registered in OnCreated and OnStarted start clips, while Tick
 * separately drives the blend to scaryMusic from how far the watched dinosaurs have noticed the
 * player. ClipFor picks a random clip for a scene path, and a scene without clips leaves the music
 * as it is.
 */
namespace PexloGames;

/// <summary>
/// An older controller for music with clips of its own. It blends in a threatening piece while wild dinosaurs are becoming aware of
/// the player.
/// </summary>
public sealed class SoundEventModule : Component
{
    [ContentRecord]
    public sealed class AudioClipsAndSceneReference
    {
        public SceneReference sceneReference = new();
        public List<AudioClip> audioClips = [];
    }

    const float blendSpeed = 5;

    public EnvironmentSceneChanger environmentSceneChanger = null!;
    public List<AudioClipsAndSceneReference> audioClipsBySceneRefernece = [];
    public AudioClip? battleMusicClip, deathMusic, scaryMusic;

    /// <summary>The dinosaurs whose awareness counts.</summary>
    public DinoRuntimeSet? dinoRunTimeSet;

    Rider? rider;

    protected override void OnCreated()
    {
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewSceneLoaded);
        Hear(LoadingScreenController.Instance?.OnZoneLoadScreenShow, OnZoneLoadScreenShow);
        Hear(Scenes.Loaded, OnFirstSceneLoaded);
    }

    protected override void OnStarted()
    {
        // Looked up once. Without a living rider here, combat and deaths are not heard, and Tick
        // assumes that there is no combat.
        rider = Game.LocalRider;
        if (rider.Alive() is not { } local) return;

        Hear(local.OnInCombatChanged, OnInCombatChanged);
        Hear(local.OnPlayerKilled, OnPlayerKilled);
        Hear(local.OnPlayerDinoKilled, OnPlayerDinoKilled);
    }

    protected override void Tick()
    {
        if (MusicController.Instance is not { } music) return;

        // The highest detection value of the living dinosaurs, not a distance; 0 if there are
        // none.
        float nearest = 0;
        bool beingMonitored = false;
        if (dinoRunTimeSet is { } watched)
            for (int i = 0; i < watched.Count; i++)
            {
                if (watched.items[i].Alive()?.AI is not { } ai) continue;
                nearest = MathF.Max(nearest, ai.percTillDetection);
                beingMonitored |= ai.aiState == DinoAIState.MonitorState;
            }

        bool inCombat = rider.Alive() is { IsFighting: true };
        // Covers a share of the remaining distance in each frame: at 0.02 seconds that is a tenth,
        // so 0, 0.1, 0.19 on the way to 1.
        music.blendPercent = Numbers.Lerp(music.blendPercent, beingMonitored ? 1 : nearest, blendSpeed * Time.Delta);
        // Combat only prevents a new blend. A running one is stopped here once no dinosaur
        // monitors the player and the highest value is below 0.01.
        if (!music.IsBlending && !inCombat && (beingMonitored || nearest > 0)) music.StartMusicVolumeBlend(scaryMusic);
        else if (music.IsBlending && !beingMonitored && nearest < 0.01f) music.StopMusicVolumeBlend(false);
    }

    void OnFirstSceneLoaded(Scene scene, LoadMode mode)
    {
        Unhear(Scenes.Loaded, OnFirstSceneLoaded);
        if (ClipFor(scene.Path) is { } clip) MusicController.Instance?.PlayClip(clip);
    }

    void OnNewSceneLoaded(SceneReference scene)
    {
        SoundManager.Instance?.DoGlobalFade(true, 1);
        if (ClipFor(scene.ScenePath) is { } clip) MusicController.Instance?.PlayClip(clip);
    }

    static void OnZoneLoadScreenShow() => SoundManager.Instance?.DoGlobalFade(false, 3);

    void OnInCombatChanged(bool inCombat)
    {
        if (MusicController.Instance is not { } music) return;

        // If combat ends in a room without clips, neither branch applies and the current music
        // goes on.
        if (!inCombat && ClipFor(environmentSceneChanger.CurrentRoomScene.ScenePath) is { } clip) music.FadeToClip(clip, 3);
        else if (inCombat && !music.IsClipPlaying(battleMusicClip)) music.PlayClip(battleMusicClip);
    }

    void OnPlayerKilled(Rider killed) => MusicController.Instance?.PlayClip(deathMusic);
    void OnPlayerDinoKilled(Dino killed) => MusicController.Instance?.PlayClip(deathMusic);

    /// <summary>
    /// The last entry with this path wins. If its list is empty the result is null, even if an
    /// earlier entry has clips.
    /// </summary>
    AudioClip? ClipFor(string scenePath) =>
        audioClipsBySceneRefernece.FindLast(entry => entry.sceneReference.ScenePath == scenePath)?.audioClips is { Count: > 0 } clips
            ? clips[Chance.Range(0, clips.Count)]
            : null;
}
