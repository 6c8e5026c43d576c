namespace PexloGames;

/// <summary>Switches objects of the scene on or off.</summary>
public sealed class ToggleGameObjectsActivation : InSceneActivation
{
    public bool enableGameObjects = true;
    public SceneObject[] gameObjectsToToggle = [];

    public override void Activate(SceneReference sceneRef)
    {
        bool wasStuck = StandingRoom.IsPlayerStuck; // a long head often reaches into a tree
        foreach (var thing in gameObjectsToToggle)
            if (thing.IsAlive) thing.ActiveSelf = enableGameObjects;
        if (enableGameObjects && (!wasStuck || StandingRoom.IsPlayerAt(gameObjectsToToggle))) PlayerSpawner.instance?.StepOut();
    }
}
