namespace PexloGames;

/// <summary>Runs the calls that content sets when the player clicks the object.</summary>
public sealed class PerformEventInteractible : Component, IRaycastInteractable
{
    public Calls? eventToPerform;

    public void OnInteraction() => eventToPerform?.Run();
}
