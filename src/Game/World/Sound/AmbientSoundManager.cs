/*
 * Sets the mixer volume of each area's ambient sound, so that the present area is heard and the
 * one just left is muted. The start, a new scene and unmuting all lead to
 * ActivateAmbientSoundAtSceneReference, which takes the data from the dictionary or loads it, and
 * LetHear then sets its volume. A load may finish after the next request, so wanted holds the area
 * asked for last.
 */
namespace PexloGames;

/// <summary>Plays the background sounds of the current area and fades out those of others.</summary>
public sealed class AmbientSoundManager : Component
{
    const string ASSET_NAME_POSTFIX = "AmbientSoundData";
    const int muteVolume = -80;

    public EnvironmentSceneChanger environmentSceneChanger = null!;
    public string ambientSoundDataBundleName = "";

    /// <summary>Names of areas. The first one is used until the player has arrived somewhere.</summary>
    public List<string> ambientSoundDataNames = [];

    readonly Dictionary<string, SceneAmbientSoundData> loadedSceneAmbientSoundData = [];
    SceneAmbientSoundData? currentlyActiveSoundData;
    string wanted = "";

    static bool Muted => SoundManager.Instance is { SfxMuted: true };

    protected override void OnStarted()
    {
        Hear(SoundManager.Instance?.OnSfxMuteStateChanged, OnSfxMuteStateChanged);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnNewSceneLoaded);
        if (ambientSoundDataNames.Count > 0) ActivateAmbientSoundAtSceneReference(ambientSoundDataNames[0]);
    }

    void OnSfxMuteStateChanged()
    {
        if (Muted) MuteSceneAmbientSounds();
        else ActivateAmbientSoundAtSceneReference(environmentSceneChanger.ActiveScene.SceneName);
    }

    void OnNewSceneLoaded(SceneReference scene)
    {
        // Done before the new area's data is requested, because loading may take a while and the
        // old sound would go on until then.
        if (currentlyActiveSoundData is { } old) Mixer.SetVolume(old.volumeKey, muteVolume);
        ActivateAmbientSoundAtSceneReference(scene.SceneName);
    }

    void ActivateAmbientSoundAtSceneReference(string sceneName)
    {
        wanted = sceneName;
        if (loadedSceneAmbientSoundData.TryGetValue(sceneName, out var known))
        {
            LetHear(known);
            return;
        }
        GenericAssetLoader.Instance?.LoadAssetAsync<SceneAmbientSoundData>(ambientSoundDataBundleName, sceneName + ASSET_NAME_POSTFIX, data =>
        {
            // Null data is not stored, so the next visit asks for it again.
            if (data is null || !IsAlive) return;

            loadedSceneAmbientSoundData.TryAdd(sceneName, data);
            if (wanted == sceneName) LetHear(data); // the player may have left the area while the data was loading
            else Mixer.SetVolume(data.volumeKey, muteVolume);
        });
    }

    void LetHear(SceneAmbientSoundData data)
    {
        // Data that arrives during a mute stays silent but still becomes the current one.
        Mixer.SetVolume(data.volumeKey, Muted ? muteVolume : data.mixerGroupVolume);
        currentlyActiveSoundData = data;
    }

    void MuteSceneAmbientSounds()
    {
        // Covers the areas left earlier too, while unmuting raises only the active one.
        foreach (var data in loadedSceneAmbientSoundData.Values) Mixer.SetVolume(data.volumeKey, muteVolume);
    }
}
