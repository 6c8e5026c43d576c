namespace Engine;

/// <summary>Updates all animators once per frame: first every character moves, then hands and feet reach for their goals.</summary>
static class AnimatorSteps
{
    internal static void Step()
    {
        foreach (var animator in Objects.All<Animator>()) animator.Advance();
        foreach (var animator in Objects.All<Animator>()) animator.Reach();
    }
}
