namespace PexloGames;

/// <summary>Lets a camera see as far as the player wants.</summary>
public sealed class ViewDistanceListener : Component
{
    protected override void OnStarted()
    {
        ViewDistanceSettingController.OnViewDistanceChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => ViewDistanceSettingController.OnViewDistanceChanged -= Refresh;

    public void Refresh()
    {
        float distance = ViewDistanceSettingController.GetViewDistance();
        RenderSettingsVolume.FogDistanceFactor = distance;
        if (Object.Get<Camera>() is { } camera) camera.far = distance;
        if (Object.Get<VirtualCamera>() is { } rig) rig.lens.far = distance;
    }
}
