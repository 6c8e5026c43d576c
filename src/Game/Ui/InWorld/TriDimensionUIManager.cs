/*
 * Switches objectToToggle when the collider status or the view changes, and points
 * objectFacingCamera at the camera of the current view. Collider changes are heard only while this
 * is enabled, view changes from the start until destruction. Both handlers lead to
 * OnVisualColliderStatusChanged, which decides whether the sign shows.
 */
namespace PexloGames;

/// <summary>Shows a sign of the base from above, and on the ground only to a player who stands near it.</summary>
public sealed class TriDimensionUIManager : Component
{
    /// <summary>Somebody else switches the sign for now.</summary>
    public bool isHijacking;
    public bool alwaysVisible = true;
    public float visibleDistance = 12;
    public ObjectFacingCamera objectFacingCamera = null!;
    public ColliderHandler colliderHandlerForVisible = null!;
    public SceneObject objectToToggle = null!;

    /// <summary>
    /// Kept so that OnDestroyed removes the handler from the same manager that OnStarted added it
    /// to, even if Instance has changed.
    /// </summary>
    MainSceneUIManager? heardManager;

    public void OnVisualColliderStatusChanged(bool isInCollider)
    {
        if (isHijacking) return;
        // Otherwise the sign shows if the collider reports true or if the camera matches the Main
        // view. Without a live camera only the collider counts.
        if (alwaysVisible) objectToToggle.ActiveSelf = true;
        else objectToToggle.ActiveSelf = isInCollider || objectFacingCamera.m_Camera.Alive() is { } eye && MainSceneUIManager.Instance?.CameraMatchesViewCamera(eye, ViewNames.Main) == true;
    }

    /// <summary>The sign turns to whoever looks now.</summary>
    public void UpdateViewCamera(ViewNames? before, ViewNames? now)
    {
        if (MainSceneUIManager.Instance?.CurrentView is not { } view) return;

        // The camera has to be set before the status check below, which reads it.
        objectFacingCamera.m_Camera = view.viewCamera;
        objectFacingCamera.OnCameraTransformChanged();
        OnVisualColliderStatusChanged(colliderHandlerForVisible.isInCollider);
    }

    protected override void OnEnabled()
    {
        colliderHandlerForVisible.sphereCollider.radius = visibleDistance;
        colliderHandlerForVisible.OnInColliderStatusChanged += OnVisualColliderStatusChanged;
        // The event reports only changes, so the present status is applied here. The next call
        // does not cover this, as it returns early when there is no current view.
        OnVisualColliderStatusChanged(colliderHandlerForVisible.isInCollider);
        UpdateViewCamera(null, null);
    }

    protected override void OnStarted()
    {
        heardManager = MainSceneUIManager.Instance;
        heardManager.Alive()?.OnViewChanged += UpdateViewCamera;
    }

    protected override void OnDisabled()
    {
        colliderHandlerForVisible.Alive()?.OnInColliderStatusChanged -= OnVisualColliderStatusChanged;
    }

    protected override void OnDestroyed()
    {
        heardManager.Alive()?.OnViewChanged -= UpdateViewCamera;
    }
}
