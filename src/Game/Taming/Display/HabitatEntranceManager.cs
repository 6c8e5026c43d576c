namespace PexloGames;

/// <summary>
/// The sign at a habitat's entrance, with the number of dinosaurs and places, and the remaining time of an upgrade. A click opens the
/// habitat's menu wheel.
/// </summary>
public sealed class HabitatEntranceManager : Component
{
    public Label headingLabel = null!;
    public TimeDelayUI? growth;

    /// <summary>Raised after an upgrade, when the sign shows the new numbers.</summary>
    public Signal HabitatUpgraded { get; } = new();

    public BuildableHabitatNode? habitatNode { get => field.Alive(); private set; }
    public Habitat? builtHabitat { get => field.Alive(); private set; }

    public void Initialise(BuildableHabitatNode buildableNode)
    {
        habitatNode = buildableNode;
        builtHabitat = buildableNode.habitat;
        if (builtHabitat is { } habitat)
        {
            Hear(habitat.HabitatUpgraded, HabitatUpgradedListener);
            Hear(habitat.OnDinoAdded, DinoCountChangedListener);
            Hear(HabitatManager.InhabitantsChanged, UpdateLabel); // who is sold counts as long as the habitat says goodbye to him
        }
        ShowUI(true);
    }

    /// <summary>In a match it is never shown.</summary>
    public void ShowUI(bool show)
    {
        show &= NetworkRoomInfo.IsStoryRoom;
        UIOverlayDisplayer.Switch(Object, show);
        if (show) UpdateLabel();
    }

    public void UpdateLabel()
    {
        if (builtHabitat is { } habitat) headingLabel.text = $"{habitat.habitatData.InhabitantCount}/{habitat.habitatData.PopulationCap}";
    }

    [ByName]
    public void ToggleContextWheel()
    {
        if (!NetworkRoomInfo.IsStoryRoom || habitatNode is not { habitatNodeStatus: not HabitatNodeStatus.IsBuilding } node) return;

        HabitatManager.Instance.lastSelectedBuildableHabitatNode = node;
        var wheel = node.habitatNodeStatus == HabitatNodeStatus.None ? ContextWheelType.BuildHabitatContextWheel : ContextWheelType.HabitatContextWheel;
        ContextWheelManager.Instance?.ToggleContextWheel(new(wheel, clickedHabitatNode: node));
    }

    protected override void Tick()
    {
        var upgrade = builtHabitat?.habitatData.habitatUpgradeTimeDelay;
        if (growth.Alive() is not { } countdown || countdown.timeDelayRef == upgrade && countdown.Object.ActiveSelf == upgrade is not null) return;

        countdown.SetTimeDelay(upgrade);
        countdown.Object.ActiveSelf = upgrade is not null;
    }

    void HabitatUpgradedListener()
    {
        UpdateLabel();
        HabitatUpgraded.Raise();
    }

    void DinoCountChangedListener(Dino dino) => UpdateLabel();
}
