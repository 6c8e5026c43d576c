/*
 * Logs only when the habitat node's status is None; a missing node does not count as None.
 */
namespace PexloGames;

public partial class UIContextWheelHabitatSerializable
{
    [ByName]
    public void ShowConstructionPopup(int stableLevel)
    {
        if (habitatEntranceManager?.habitatNode?.habitatNodeStatus == HabitatNodeStatus.None) Debug.Log("ShowConstructionPopup");
    }
}
