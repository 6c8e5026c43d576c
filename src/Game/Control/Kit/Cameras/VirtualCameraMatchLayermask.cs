/*
 * Copies the culling mask of a virtual camera's Camera to the Camera beside this component, which
 * OnStarted looks up first.
 */
namespace PexloGames;

/// <summary>Gives the main camera the visible layers of the live camera.</summary>
public sealed class VirtualCameraMatchLayermask : Component
{
    Camera? brainCamera;

    public void MatchLayermask(VirtualCamera? toCam, VirtualCamera? fromCam)
    {
        // The outgoing camera counts only if the incoming one is gone, not if that merely lacks a
        // Camera.
        if ((toCam.Alive() ?? fromCam.Alive())?.Object.Get<Camera>() is not { } source || brainCamera.Alive() is not { } seeing) return;
        Debug.Log($"<color=red> MatchingLayermask : {source.Object.Name} </color>");
        seeing.cullingMask = source.cullingMask;
    }

    protected override void OnStarted() => brainCamera = Object.Get<Camera>();
}
