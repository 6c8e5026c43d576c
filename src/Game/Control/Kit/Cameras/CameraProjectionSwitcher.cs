/*
 * Sets one projection when the component is enabled and another when it is disabled, without
 * remembering what the camera had before.
 */
namespace PexloGames;

public enum CameraProjections { Perspective, Orthographic }

/// <summary>Changes the projection of a camera while this component is enabled.</summary>
public sealed class CameraProjectionSwitcher : Component
{
    public Camera? targetCamera;
    public CameraProjections onEnable, onDisable;

    /// <summary>
    /// An assigned camera takes precedence over the one on this object.
    /// </summary>
    protected override void OnCreated() => targetCamera = targetCamera.Alive() ?? Object.Get<Camera>();
    protected override void OnEnabled() => See(onEnable);
    protected override void OnDisabled() => See(onDisable);

    void See(CameraProjections how)
    {
        if (targetCamera.Alive() is { } camera) camera.isOrthographic = how == CameraProjections.Orthographic;
    }
}
