namespace Engine;

/// <summary>Moves all agents once per frame.</summary>
static class AgentSteps
{
    internal static void Step()
    {
        NavWorld.Now.FollowObstacles();
        NavPlanner.Now.Step();
        if (Time.Delta > 0) Crowd.Now.Step();
    }
}
