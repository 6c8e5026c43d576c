namespace PexloGames;

/// <summary>Sets how far a camera sees, as the player has chosen in the settings.</summary>
public sealed class ViewDistanceListener : Component
{
    /// <summary>Units for a setting of 100.</summary>
    public float unitsAt100 = 100;

    protected override void OnStarted()
    {
        Hear(ViewDistanceSettingController.OnViewDistanceChanged, Refresh);
        Refresh();
    }

    public void Refresh()
    {
        float distance = ViewDistanceSettingController.GetViewDistance() * unitsAt100 / 100;
        RenderSettingsVolume.FogDistanceFactor = distance;
        if (Object.Get<Camera>() is { } camera) camera.far = distance;
        if (Object.Get<VirtualCamera>() is { } rig) rig.lens.far = distance;
    }
}
