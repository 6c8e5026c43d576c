namespace PexloGames;

/// <summary>Questions about ways that many ask.</summary>
public static class NavMeshAgentExtensions
{
    public static void ResetPathIfEnabled(this NavAgent? navAgent)
    {
        if (navAgent.Alive() is { IsOnMesh: true } agent) agent.ResetPath();
    }

    public static NavFilter CreateQueryFilter(this NavAgent navMeshAgent) => new(navMeshAgent.agentType, navMeshAgent.areas);
}
