namespace Engine;

/// <summary>Advances all tweens, once per frame.</summary>
[Unfinished("tweens")]
static class TweenSteps
{
    internal static void Step() { }
}
