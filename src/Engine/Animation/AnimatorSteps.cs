namespace Engine;

/// <summary>Advances all animators, once per frame.</summary>
[Unfinished("animation")]
static class AnimatorSteps
{
    internal static void Step() { }
}
