namespace PexloGames;

/// <summary>
/// A place in the base where a habitat can be built, with the sign over it: a flag while it is empty, the remaining time while
/// something is built.
/// </summary>
public sealed class BuildableHabitatNode : Component
{
    /// <summary>Height of the sign above the board at the entrance.</summary>
    const float signHeight = 0.5f;

    public SceneObject habitatSpawnPos = null!;
    public SceneObject UIFollowAnchorGround = null!;
    /// <summary>Plants and stones that are hidden once something is built.</summary>
    public SceneObject[] transformsToDisable = [];
    /// <summary>Planks and tools that show while something is built.</summary>
    public SeqDisplayHandler? buildingSite;

    FacilityBuildNodeUIManager? habitatConstructionUI { get => field.Alive(); set; }
    TimeDelay? timeDelayRef { get => field.Alive(); set; }

    public Habitat? habitat { get => field.Alive(); private set; }
    public HabitatEntranceManager? habitatEntranceManager { get => field.Alive(); private set; }
    public BuildableHabitatNodeData habitatNodeData { get; private set; } = null!;
    public HabitatNodeStatus habitatNodeStatus => habitatNodeData.nodeStatus;

    static HabitatManager Manager => HabitatManager.Instance;
    static UIOverlayDisplayer? Displayer => MainSceneUIManager.Instance?.uiOverlayDisplayer.Alive();

    float MinutesToBuild => CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatNodeData.habitatClass)?.MinutesToComplete ?? 0;

    public void Initialize(BuildableHabitatNodeData nodeData)
    {
        habitatNodeData = nodeData;
        if (habitatNodeStatus == HabitatNodeStatus.Finished) OnConstructionFinished();
        else if (habitatNodeStatus == HabitatNodeStatus.IsBuilding) StartConstruction(MinutesToBuild);
        else OverlayOver()?.ShowFlag();
        ToggleTrees(habitatNodeStatus == HabitatNodeStatus.None);
    }

    /// <summary>Marks the place as being built. <see cref="StartConstruction"/> starts the wait for the end.</summary>
    public void BuildHabitat(HabitatClass habitatClass)
    {
        SoundManager.Instance?.PlayOnce(Manager.habitatStartBuildingClip, 1);
        habitatNodeData.BuildHabitat(habitatClass);
        ToggleTrees(false);
    }

    public void BuildHabitatInstant(HabitatClass habitatClass)
    {
        habitatNodeData.BuildHabitatInstant(habitatClass);
        ToggleTrees(false);
        CreateHabitatPrefab();
    }

    public void StartConstruction(float minutesToBuild)
    {
        if (timeDelayRef is { } before) Objects.Destroy(before.Object);
        if (habitatNodeData.SpawnBuildTimeDelay(minutesToBuild) is not { } delay)
        {
            OnConstructionFinished();
            return;
        }
        timeDelayRef = delay;
        delay.StartTimerForAction(OnConstructionFinished);
        OverlayOver()?.ShowTime(delay);
        buildingSite.Alive()?.StartConstruct();
    }

    public void CreateHabitatEntranceSign(SceneObject habitatEntranceParent)
    {
        if (Displayer is not { } displayer || NonBundledReferenceManager.Instance?.HabitatEntranceSignOverlayPrefab is not { } prefab) return;

        habitatEntranceManager = displayer.SpawnUIOverlayForTransform(habitatEntranceParent, prefab, null, signHeight).Object.Get<HabitatEntranceManager>();
        habitatEntranceManager?.Initialise(this);
    }

    public void ResetBuildableNodeStatus()
    {
        habitatNodeData.ResetBuildableNodeStatus();
        if (habitatEntranceManager is { } sign) Objects.Destroy(sign.Object);
    }

    public void ToggleTrees(bool enabled)
    {
        foreach (var scenery in transformsToDisable) scenery.ActiveSelf = enabled;
    }

    protected override void OnDestroyed()
    {
        if (timeDelayRef is { } delay) Objects.Destroy(delay.Object);
        if (habitatEntranceManager is { } sign) Objects.Destroy(sign.Object); // in a match it was never shown, so it does not follow
    }

    void OnConstructionFinished()
    {
        habitatNodeData.SetConstructionFinished();
        CreateHabitatPrefab();
    }

    void CreateHabitatPrefab()
    {
        if (habitatConstructionUI is { } overlay) Objects.Destroy(overlay.Object);
        buildingSite.Alive()?.Clear();
        SoundManager.Instance?.PlayOnce(Manager.habitatBuiltClip, 1);
        habitat = Objects.Copy(Manager.habitatPrefabs[habitatNodeData.habitatClass], habitatSpawnPos).Get<Habitat>()!;
        habitat.Initialize(Manager.habitatFacility, this, Manager.GetDataForHabitat(habitatNodeData));
        Manager.AddHabitatToList(habitat);
    }

    FacilityBuildNodeUIManager? OverlayOver()
    {
        if (habitatConstructionUI is { } known) return known;
        if (Displayer is not { } displayer || NonBundledReferenceManager.Instance?.StableBuildingNodeOverlayPrefab is not { } prefab) return null;

        habitatConstructionUI = displayer.SpawnUIOverlayForTransform(UIFollowAnchorGround, prefab, null, 0).Object.Get<FacilityBuildNodeUIManager>();
        habitatConstructionUI?.emptyFlagButton.Clicks.Set(EmptyHabitatButtonClicked);
        return habitatConstructionUI;
    }

    /// <summary>Opens the choice of habitats. The one that the player chooses is built here.</summary>
    void EmptyHabitatButtonClicked()
    {
        if (Needs.Peace.RefusePlayer()) return;

        Manager.lastSelectedBuildableHabitatNode = this;
        PopupReferenceContainer.Instance?.ShowPopup(POPUPS.habitatCraftingPopup);
    }
}
