namespace Engine;

/// <summary>Walks all agents along their ways, once per frame.</summary>
[Unfinished("agents")]
static class AgentSteps
{
    internal static void Step() { }
}
