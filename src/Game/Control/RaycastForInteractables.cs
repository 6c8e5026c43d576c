namespace PexloGames;

/// <summary>Leads taps on the world to what lies under them.</summary>
public sealed class RaycastForInteractables : Component
{
    const float MAX_RAYCAST_DIST = 1000;

    /// <summary>What can be hit.</summary>
    public LayerMaskSO raycastLayerMaskSO = null!;

    /// <summary>The one beside it, unless content names another.</summary>
    public Camera? rayCastCamera;

    public event Action<RayHit>? UnhandledRaycastHit;

    /// <summary>What was hit has already answered.</summary>
    public event Action<RayHit>? HandledRaycastHit;

    protected override void OnCreated() => rayCastCamera = rayCastCamera.Alive() ?? Object.Get<Camera>();
    protected override void OnEnabled() => InputReceiver.OnClickEvent += OnTap;
    protected override void OnDisabled() => InputReceiver.OnClickEvent -= OnTap;

    void OnTap(Vector2 screenPoint)
    {
        if (rayCastCamera.Alive() is not { } camera) return;

        var ray = camera.RayThrough(screenPoint);
        if (!Physics.Ray(ray.From, ray.Direction, out var hit, MAX_RAYCAST_DIST, raycastLayerMaskSO.layerMask)) return;
        if (hit.Object.Get<IRaycastInteractable>() is not { } tapped)
        {
            UnhandledRaycastHit?.Invoke(hit);
            return;
        }
        tapped.OnInteraction();
        HandledRaycastHit?.Invoke(hit);
    }
}
