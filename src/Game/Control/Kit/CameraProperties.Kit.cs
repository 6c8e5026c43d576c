/*
 * Writes to sourceCamera those settings whose match flag is false, and leaves the others as they
 * are. TakeOver takes the first three from the given picture, then calls TakeOverLens, which needs
 * no picture because it reads the lens of vCam.
 */
namespace PexloGames;

public partial class CameraProperties
{
    /// <summary>What it does not match stays as the picture has it.</summary>
    public bool matchClearFlags = true, matchProjection = true, matchCullingMask = true, matchLensProperties = true;

    partial void TakeOver(Camera picture)
    {
        if (!matchClearFlags) (sourceCamera.clears, sourceCamera.background) = (picture.clears, picture.background);
        if (!matchProjection) sourceCamera.isOrthographic = picture.isOrthographic;
        if (!matchCullingMask) sourceCamera.cullingMask = picture.cullingMask;
        TakeOverLens();
    }

    partial void TakeOverLens()
    {
        if (matchLensProperties) return;

        (sourceCamera.near, sourceCamera.far) = (vCam.lens.near, vCam.lens.far);
        (sourceCamera.fieldOfView, sourceCamera.orthographicSize) = (vCam.lens.fieldOfView, vCam.lens.orthographicSize);
    }
}
