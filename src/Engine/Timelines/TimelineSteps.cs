namespace Engine;

/// <summary>Advances all timelines that play, once per frame.</summary>
[Unfinished("timelines")]
static class TimelineSteps
{
    internal static void Step() { }
}
