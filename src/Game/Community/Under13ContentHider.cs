namespace PexloGames;

/// <summary>Hides its object from players under 13.</summary>
public sealed class Under13ContentHider : Component
{
    public List<SceneObject> objectsToDeactivate = [];

    protected override void OnStarted()
    {
        if (PlayerAge.IsOver13) return;

        foreach (var hidden in objectsToDeactivate) hidden.ActiveSelf = false;
    }
}
