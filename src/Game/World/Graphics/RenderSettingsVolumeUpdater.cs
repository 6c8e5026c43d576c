namespace PexloGames;

/// <summary>Applies the <see cref="RenderSettingsVolume"/>s to every camera while its scene is active.</summary>
public sealed class RenderSettingsVolumeUpdater : Component
{
    /// <summary>Global shader values that apply if no volume sets them.</summary>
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
        HearWhileOn(Camera.Rendering, CameraPreRender);
    }

    /// <summary>Restores the fog, unless the next scene has set its own already.</summary>
    protected override void OnDisabled()
    {
        if (OwnsFog) sceneFogSettings?.ApplyToRenderSettings();
    }

    void CameraPreRender(Camera camera)
    {
        if (!OwnsFog) return;

        sceneFogSettings ??= SceneFogSettings.CreateFromRenderSettings();
        RenderSettingsVolume.UpdateRenderSettings(camera.Object.Position);
    }
}
