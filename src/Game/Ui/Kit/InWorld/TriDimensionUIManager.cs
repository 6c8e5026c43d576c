namespace PexloGames;

/// <summary>A sign in the base. It always shows in the view from above, but on the ground only if the player is near.</summary>
public sealed class TriDimensionUIManager : Component
{
    /// <summary>True while another component decides whether the sign shows.</summary>
    public bool isHijacking;
    public bool alwaysVisible = true;
    public float visibleDistance = 12;
    public ObjectFacingCamera objectFacingCamera = null!;
    public ColliderHandler colliderHandlerForVisible = null!;
    public SceneObject objectToToggle = null!;

    public void OnVisualColliderStatusChanged(bool isInCollider)
    {
        if (isHijacking) return;
        if (alwaysVisible) objectToToggle.ActiveSelf = true;
        else
            objectToToggle.ActiveSelf = isInCollider
                || objectFacingCamera.m_Camera.Alive() is { } eye && MainSceneUIManager.Instance?.CameraMatchesViewCamera(eye, ViewNames.Main) == true;
    }

    /// <summary>Turns the sign to the camera of the new view.</summary>
    public void UpdateViewCamera(ViewNames? before, ViewNames? now)
    {
        if (MainSceneUIManager.Instance?.CurrentView is not { } view) return;

        objectFacingCamera.m_Camera = view.viewCamera;
        objectFacingCamera.OnCameraTransformChanged();
        OnVisualColliderStatusChanged(colliderHandlerForVisible.isInCollider);
    }

    protected override void OnEnabled()
    {
        colliderHandlerForVisible.sphereCollider.radius = visibleDistance;
        HearWhileOn(colliderHandlerForVisible.OnInColliderStatusChanged, OnVisualColliderStatusChanged);
        OnVisualColliderStatusChanged(colliderHandlerForVisible.isInCollider);
        UpdateViewCamera(null, null);
    }

    protected override void OnStarted() => Hear(MainSceneUIManager.Instance?.OnViewChanged, UpdateViewCamera);
}
