namespace PexloGames;

/// <summary>Settings for the picture that apply while the camera beside it is live. A disabled camera component on the same object holds the values.</summary>
public sealed class CameraProperties : Component
{
    public Camera sourceCamera = null!;
    public VirtualCamera vCam = null!;

    /// <summary>The distance up to which labels of objects are visible.</summary>
    public float overlayDrawDistance = 15;
    public bool matchClearFlags = true, matchProjection = true, matchCullingMask = true, matchLensProperties = true;
    public bool enableFog = true;
    public bool enableBloomCam;

    /// <summary>Called once when its camera becomes live.</summary>
    public void Apply(GameCamera view)
    {
        view.OverlayDrawDistance = overlayDrawDistance;
        Fog.IsOn = enableFog;
        if (view.bloomCamera is { } bloom) bloom.Enabled = enableBloomCam;
        if (matchClearFlags)
        {
            view.Camera.clears = sourceCamera.clears;
            view.Camera.background = sourceCamera.background;
        }
        if (matchProjection) view.Camera.isOrthographic = sourceCamera.isOrthographic;
        if (matchCullingMask) view.Camera.cullingMask = sourceCamera.cullingMask;
        if (matchLensProperties) (vCam.lens.near, vCam.lens.far) = (sourceCamera.near, sourceCamera.far);
    }

    /// <summary>Called in every frame while its camera is live.</summary>
    public void OnUpdate()
    {
        Fog.IsOn = enableFog;
        if (matchLensProperties) (vCam.lens.fieldOfView, vCam.lens.orthographicSize) = (sourceCamera.fieldOfView, sourceCamera.orthographicSize);
    }
}
