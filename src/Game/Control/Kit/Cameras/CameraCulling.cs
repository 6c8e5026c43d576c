namespace PexloGames;

/// <summary>Does not draw distant objects of the default layer.</summary>
public sealed class CameraCulling : Component
{
    const float distanceInMainScene = 125, distanceInAreas = 150;

    protected override void OnStarted()
    {
        if (Object.Get<Camera>() is not { } camera) return;
        camera.layerDistances = new float[32];
        camera.layerDistances[0] = Scenes.Active.Path == SceneNames.MAIN_SCENE ? distanceInMainScene : distanceInAreas;
    }
}
