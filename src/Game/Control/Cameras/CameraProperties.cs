namespace PexloGames;

/// <summary>
/// How the picture looks while the camera beside it is live. A switched-off Camera on the same object holds what is taken over.
/// </summary>
public sealed class CameraProperties : Component
{
    public Camera sourceCamera = null!;
    public VirtualCamera vCam = null!;

    /// <summary>How far away the labels of things are still drawn.</summary>
    public float overlayDrawDistance = 15;
    public bool matchClearFlags = true, matchProjection = true, matchCullingMask = true, matchLensProperties = true;
    public bool enableFog = true;
    public bool enableBloomCam;

    /// <summary>Once, when its camera becomes live.</summary>
    public void Apply(GameCamera view)
    {
        view.OverlayDrawDistance = overlayDrawDistance;
        Fog.IsOn = enableFog;
        if (view.bloomCamera is { } bloom) bloom.Enabled = enableBloomCam;
        if (matchClearFlags) (view.Camera.clears, view.Camera.background) = (sourceCamera.clears, sourceCamera.background);
        if (matchProjection) view.Camera.isOrthographic = sourceCamera.isOrthographic;
        if (matchCullingMask) view.Camera.cullingMask = sourceCamera.cullingMask;
        if (matchLensProperties) (vCam.lens.near, vCam.lens.far) = (sourceCamera.near, sourceCamera.far);
    }

    /// <summary>In every frame while its camera is live.</summary>
    public void OnUpdate()
    {
        Fog.IsOn = enableFog;
        if (matchLensProperties) (vCam.lens.fieldOfView, vCam.lens.orthographicSize) = (sourceCamera.fieldOfView, sourceCamera.orthographicSize);
    }
}
