namespace PexloGames;

/// <summary>Gives every camera the air of the place where it is, for as long as its scene is the active one.</summary>
public sealed class RenderSettingsVolumeUpdater : Component
{
    /// <summary>Values for all shaders that hold wherever no place has its own.</summary>
    public List<MaterialPropertyInfo> globalProperties = [];

    SceneFogSettings? sceneFogSettings;

    bool OwnsFog => Object.Scene == Scenes.Active;

    public void ApplyProperties()
    {
        foreach (var property in globalProperties) property.ApplyGlobal();
    }

    protected override void OnEnabled()
    {
        sceneFogSettings = OwnsFog ? SceneFogSettings.CreateFromRenderSettings() : null;
        ApplyProperties();
        Camera.Rendering += CameraPreRender;
    }

    /// <summary>When the player has gone on to another scene, the fog is that one's already.</summary>
    protected override void OnDisabled()
    {
        Camera.Rendering -= CameraPreRender;
        if (OwnsFog) sceneFogSettings?.ApplyToRenderSettings();
    }

    void CameraPreRender(Camera camera)
    {
        if (!OwnsFog) return;

        sceneFogSettings ??= SceneFogSettings.CreateFromRenderSettings();
        RenderSettingsVolume.UpdateRenderSettings(camera.Object.Position);
    }
}
