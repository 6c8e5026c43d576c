namespace Engine;

/// <summary>Advances all timelines that play, once per frame.</summary>
static class TimelineSteps
{
    internal static void Step()
    {
        foreach (var director in Objects.All<Director>()) director.Step();
    }
}
