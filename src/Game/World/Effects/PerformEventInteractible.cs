namespace PexloGames;

/// <summary>Does what content says when the player taps it.</summary>
public sealed class PerformEventInteractible : Component, IRaycastInteractable
{
    public Calls? eventToPerform;

    public void OnInteraction() => eventToPerform?.Run();
}
