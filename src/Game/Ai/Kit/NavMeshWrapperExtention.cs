namespace PexloGames;

public static class NavMeshWrapperExtention
{
    /// <summary>A filter that allows only one type of ground.</summary>
    public static NavFilter GetNavMeshQueryFilter(string areaMaskName, int agentTypeID) => new(agentTypeID, 1 << Navigation.AreaNamed(areaMaskName));
}
