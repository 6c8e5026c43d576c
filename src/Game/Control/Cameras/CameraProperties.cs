namespace PexloGames;

/// <summary>Settings for the picture that apply while the camera beside it is live. A disabled camera component on the same object holds the values.</summary>
public sealed partial class CameraProperties : Component
{
    public Camera sourceCamera = null!;
    public VirtualCamera vCam = null!;

    /// <summary>The distance up to which labels of objects are visible.</summary>
    public float overlayDrawDistance = 15;
    public bool enableFog = true;
    public bool enableBloomCam;

    /// <summary>Called once when its camera becomes live.</summary>
    public void Apply(GameCamera view)
    {
        view.OverlayDrawDistance = overlayDrawDistance;
        Fog.IsOn = enableFog;
        if (view.bloomCamera is { } bloom) bloom.Enabled = enableBloomCam;
        TakeOver(view.Camera);
        view.Camera.clears = sourceCamera.clears;
        view.Camera.background = sourceCamera.background;
        view.Camera.isOrthographic = sourceCamera.isOrthographic;
        view.Camera.cullingMask = sourceCamera.cullingMask;
        (vCam.lens.near, vCam.lens.far) = (sourceCamera.near, sourceCamera.far);
    }

    /// <summary>Called in every frame while its camera is live.</summary>
    public void OnUpdate()
    {
        Fog.IsOn = enableFog;
        TakeOverLens();
        (vCam.lens.fieldOfView, vCam.lens.orthographicSize) = (sourceCamera.fieldOfView, sourceCamera.orthographicSize);
    }

    partial void TakeOver(Camera picture);
    partial void TakeOverLens();
}
