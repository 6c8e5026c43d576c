/*
 * Shows or hides the sign and opens the context wheel for its node, choosing the menu by the
 * node's status.
 */
namespace PexloGames;

/// <summary>The sign at the entrance of a habitat, or where one could stand.</summary>
[Unfinished("it says nothing")]
public sealed class HabitatEntranceManager : Component
{
    public event Action? HabitatUpgraded { add { } remove { } }

    public BuildableHabitatNode? habitatNode { get => field.Alive(); set; }
    public Habitat? builtHabitat { get => field.Alive(); set; }

    public void ShowUI(bool show) => Object.ActiveSelf = show;

    public void ToggleContextWheel()
    {
        // No wheel opens without a node or during construction, so below, None means a free place
        // and other statuses get the habitat wheel.
        if (habitatNode is not { habitatNodeStatus: not HabitatNodeStatus.IsBuilding } node) return;

        var wheel = node.habitatNodeStatus == HabitatNodeStatus.None ? ContextWheelType.BuildHabitatContextWheel : ContextWheelType.HabitatContextWheel;
        ContextWheelManager.Instance?.ToggleContextWheel(new(wheel, clickedHabitatNode: node));
    }
}
