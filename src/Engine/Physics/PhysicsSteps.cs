namespace Engine;

/// <summary>Moves what physics moves and reports contacts, once per physics step.</summary>
[Unfinished("collisions and contacts")]
static class PhysicsSteps
{
    internal static void Step() { }
}
