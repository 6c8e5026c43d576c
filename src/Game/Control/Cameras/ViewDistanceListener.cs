namespace PexloGames;

/// <summary>Lets a camera see as far as the player wants.</summary>
public sealed class ViewDistanceListener : Component
{
    /// <summary>How many units a distance of 100 is.</summary>
    public float unitsAt100 = 100;

    protected override void OnStarted()
    {
        ViewDistanceSettingController.OnViewDistanceChanged += Refresh;
        Refresh();
    }

    protected override void OnDestroyed() => ViewDistanceSettingController.OnViewDistanceChanged -= Refresh;

    public void Refresh()
    {
        float distance = ViewDistanceSettingController.GetViewDistance() * unitsAt100 / 100;
        RenderSettingsVolume.FogDistanceFactor = distance;
        if (Object.Get<Camera>() is { } camera) camera.far = distance;
        if (Object.Get<VirtualCamera>() is { } rig) rig.lens.far = distance;
    }
}
