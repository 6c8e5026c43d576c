using System.Collections.Frozen;

namespace PexloGames;

/// <summary>The paths of the scenes that code loads, and the bundles of those that a content server may have.</summary>
public static class SceneNames
{
    const string areas = "Assets/_SCENES/Environment/";

    public const string MAIN_SCENE = "Assets/_SCENES/MainScene";
    public const string INIT_SCENE = "Assets/_SCENES/Init";
    public const string START_SCENE = "Assets/_SCENES/Start";
    public const string TRANS_SCENE = "Assets/_SCENES/Trans";
    public const string BASE_SCENE = areas + "Base";
    public const string JUNGLE_SCENE = areas + "Jungle";
    public const string SNOW_SCENE = areas + "Snow";

    public const string BUNDLED_BASE_SCENE = "scenes/base/basescene";
    public const string BUNDLED_JUNGLE_SCENE = "scenes/jungle/junglescene";
    public const string BUNDLED_SNOW_SCENE = "scenes/snow/snowscene";

    /// <summary>The bundle of each scene. A scene that is not listed comes with the game.</summary>
    public static readonly FrozenDictionary<string, string> sceneBundleNameLookup = new Dictionary<string, string>
    {
        [BASE_SCENE] = BUNDLED_BASE_SCENE,
        [JUNGLE_SCENE] = BUNDLED_JUNGLE_SCENE,
        [SNOW_SCENE] = BUNDLED_SNOW_SCENE,
    }.ToFrozenDictionary();

    /// <summary>The path of what content calls "Base" or "MainScene". Null if there is no such scene, neither here nor on a content server.</summary>
    public static string? PathOf(string name)
    {
        if (name == "MainScene") return MAIN_SCENE;

        string path = areas + name;
        return sceneBundleNameLookup.ContainsKey(path) || RunningGame.Current.Setup.Content.Has("scenes/Environment/" + name) ? path : null;
    }
}
