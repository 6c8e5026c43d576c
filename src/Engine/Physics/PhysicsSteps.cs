namespace Engine;

/// <summary>Reports contacts once per physics step. Characters move only when they are told to.</summary>
static class PhysicsSteps
{
    internal static void Step() => Contacts.Now.Update();
}
