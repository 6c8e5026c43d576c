namespace Engine;

/// <summary>Updates all running timelines once per frame.</summary>
static class TimelineSteps
{
    internal static void Step()
    {
        foreach (var director in Objects.All<Director>()) director.Step();
    }
}
