namespace Engine;

/// <summary>Reports contacts, once per physics step. Characters move when they are told to.</summary>
static class PhysicsSteps
{
    internal static void Step() => Contacts.Now.Update();
}
