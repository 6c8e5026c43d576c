namespace PexloGames;

/// <summary>The dinosaurs of an area that are hidden with the world.</summary>
public sealed class SceneContent
{
    public DinoRuntimeSet dinoList = null!;
}

/// <summary>Hides the dinosaurs of an area while a page covers the screen. The base is excluded.</summary>
public sealed class ViewChangeManager : Component
{
    readonly Dictionary<string, SceneContent> battleSceneContentsBySceneAssetPath = [];
    SceneReference currentlyOccupiedScene = new();

    public static bool IsSceneTheBaseCamp(SceneReference scene) => scene == EnvironmentSceneChanger.instance?.BaseScene;

    /// <summary>A dinosaur that is being tamed stays active, because it walks to the player meanwhile.</summary>
    public static void ToggleSceneContents(SceneContent content, bool on)
    {
        foreach (var dino in content.dinoList.items.ToArray())
            if (dino.IsAlive) dino.Object.ActiveSelf = on || dino.AI is { BeingTamed: true };
    }

    protected override void OnStarted()
    {
        foreach (var area in AreaProgressionData.Instance.areaList)
            if (!IsSceneTheBaseCamp(area.scene)) battleSceneContentsBySceneAssetPath[area.scene.ScenePath] = new() { dinoList = area.dinos };
        currentlyOccupiedScene = EnvironmentSceneChanger.instance?.CurrentRoomScene ?? new();
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnSceneChanged);
        Hear(PlayerScreen.Instance?.OnViewChanged, OnViewChanged);
    }

    void OnSceneChanged(SceneReference scene)
    {
        Toggle(false);
        currentlyOccupiedScene = scene;
        Toggle(true);
    }

    void OnViewChanged(ViewNames? previous, ViewNames? now)
    {
        if (!Game.IsPlayerAtHome) Toggle(now is ViewNames.Follow or ViewNames.Capture or ViewNames.Cutscene);
    }

    void Toggle(bool on)
    {
        if (battleSceneContentsBySceneAssetPath.TryGetValue(currentlyOccupiedScene.ScenePath, out var content)) ToggleSceneContents(content, on);
    }
}
