namespace PexloGames;

public static class NavMeshWrapperExtention
{
    /// <summary>For who may walk on one kind of ground only.</summary>
    public static NavFilter GetNavMeshQueryFilter(string areaMaskName, int agentTypeID) => new(agentTypeID, 1 << Navigation.AreaNamed(areaMaskName));
}
