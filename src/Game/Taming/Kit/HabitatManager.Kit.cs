namespace PexloGames;

public partial class HabitatManager
{
    public int GetCurrentHabitatLimit() => numBuildableHabitatNodes;
    public int GetNumberOfCompleteHabitats() => buildableHabitatNodeDatas.Count(node => node.nodeStatus == HabitatNodeStatus.Finished);
    public BuildableHabitatNode? GetLastSelectedBuildableHabitatNode() => lastSelectedBuildableHabitatNode;

    // Other names of GetInhabitant.
    public PlayerDino? GetPlayerDinoByID(int entityID) => GetInhabitant(entityID);
    public PlayerDino? RetrieveDinoByID(int id) => GetInhabitant(id);
}
