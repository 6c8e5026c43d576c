/*
 * Demolishes empty habitats and answers questions about building nodes and inhabitants.
 */
namespace PexloGames;

public partial class HabitatManager
{
    /// <summary>Removes an empty habitat. The player gets nothing for it.</summary>
    public void DemolishHabitat(Habitat habitat)
    {
        // The checks run in this order, and the first that applies decides. A habitat that still
        // has inhabitants stays, without a message.
        if (!habitat.Object.IsActive) Debug.LogError("Can't demolish inactive habitat");
        else if (Game.CurrentMountedDino is not null) Tell.Player("Please dismount before demolishing the habitat.");
        else if (habitat.IsEmpty) RemoveHabitat(habitat);
    }

    public int GetCurrentHabitatLimit() => numBuildableHabitatNodes;
    /// <summary>
    /// Only nodes with the status Finished count, so a site still being built is left out.
    /// </summary>
    public int GetNumberOfCompleteHabitats() => buildableHabitatNodeDatas.Count(node => node.nodeStatus == HabitatNodeStatus.Finished);
    public BuildableHabitatNode? GetLastSelectedBuildableHabitatNode() => lastSelectedBuildableHabitatNode;

    // Other names of GetInhabitant.
    public PlayerDino? GetPlayerDinoByID(int entityID) => GetInhabitant(entityID);
    public PlayerDino? RetrieveDinoByID(int id) => GetInhabitant(id);
}
