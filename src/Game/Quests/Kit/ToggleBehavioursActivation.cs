/*
 * Sets all listed components to the same state rather than flipping each, so activating it twice
 * changes nothing more. Entries that are no longer alive are skipped.
 */
namespace PexloGames;

/// <summary>Switches components of the scene on or off.</summary>
public sealed class ToggleBehavioursActivation : InSceneActivation
{
    public bool enableGameObjects = true;
    public Component[] behavioursToToggle = [];

    public override void Activate(SceneReference sceneRef)
    {
        foreach (var behaviour in behavioursToToggle)
            if (behaviour.IsAlive) behaviour.Enabled = enableGameObjects;
    }
}
