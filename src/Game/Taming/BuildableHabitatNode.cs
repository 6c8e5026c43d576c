/*
 * Turns the saved state of one building place into what stands there: scenery, a running timer or
 * a habitat. Initialize must come first, because building, timing and resetting all go through
 * habitatNodeData. BuildHabitat only records the choice and clears the scenery; StartConstruction
 * then waits, and OnConstructionFinished creates the habitat. BuildHabitatInstant does all of this
 * in one call, without a timer.
 */
namespace PexloGames;

/// <summary>A place in the base where a habitat can be built.</summary>
[Unfinished("shows no flag, no countdown and no sign")]
public sealed class BuildableHabitatNode : Component
{
    /// <summary>The habitat stands there.</summary>
    public SceneObject habitatSpawnPos = null!;
    /// <summary>Grows there while nothing is built.</summary>
    public SceneObject[] transformsToDisable = [];

    public Habitat? habitat { get => field.Alive(); private set; }
    public HabitatEntranceManager? habitatEntranceManager { get => field.Alive(); private set; }
    public BuildableHabitatNodeData habitatNodeData { get; private set; } = null!;
    public HabitatNodeStatus habitatNodeStatus => habitatNodeData.nodeStatus;

    static HabitatManager Manager => HabitatManager.Instance;

    public void Initialize(BuildableHabitatNodeData nodeData)
    {
        habitatNodeData = nodeData;
        // The habitat itself is not saved, only its status and class, so a finished place creates
        // its copy anew here.
        if (habitatNodeStatus == HabitatNodeStatus.Finished) OnConstructionFinished();
        else if (habitatNodeStatus == HabitatNodeStatus.IsBuilding) StartConstruction(MinutesToBuild);
        ToggleTrees(habitatNodeStatus == HabitatNodeStatus.None);
    }

    /// <summary>The wait for its end begins with StartConstruction.</summary>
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
        // No delay means that the saved end has already passed, perhaps while the game was closed,
        // so the habitat is created at once.
        if (habitatNodeData.SpawnBuildTimeDelay(minutesToBuild) is { } delay) delay.StartTimerForAction(OnConstructionFinished);
        else OnConstructionFinished();
    }

    public void CreateHabitatEntranceSign(SceneObject habitatEntranceParent) { }

    public void ResetBuildableNodeStatus()
    {
        habitatNodeData.ResetBuildableNodeStatus();
        if (habitatEntranceManager is { } sign) Objects.Destroy(sign.Object);
    }

    public void ToggleTrees(bool enabled)
    {
        foreach (var scenery in transformsToDisable) scenery.ActiveSelf = enabled;
    }

    /// <summary>
    /// Without crafting data or a recipe the building takes 0 minutes.
    /// </summary>
    float MinutesToBuild => CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatNodeData.habitatClass)?.MinutesToComplete ?? 0;

    void OnConstructionFinished()
    {
        // The timer may outlast this node. The status then stays IsBuilding, and the next
        // Initialize with this data takes up the construction again.
        if (!IsAlive) return;

        habitatNodeData.SetConstructionFinished();
        CreateHabitatPrefab();
    }

    void CreateHabitatPrefab()
    {
        SoundManager.Instance?.PlayOnce(Manager.habitatBuiltClip, 1);
        habitat = Objects.Copy(Manager.habitatPrefabs[habitatNodeData.habitatClass], habitatSpawnPos).Get<Habitat>()!;
        // Initialised before it joins the manager's list, so that whoever reads the list finds a
        // habitat that knows its node and data.
        habitat.Initialize(Manager.habitatFacility, this, Manager.GetDataForHabitat(habitatNodeData));
        Manager.AddHabitatToList(habitat);
    }
}
