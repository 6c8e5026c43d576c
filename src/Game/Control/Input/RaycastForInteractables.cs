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

        // Somebody else's dinosaur, dead or alive, does not keep the tap from the mount that stands in it.
        if (IsStranger(hit.Object) && Physics.Ray(ray.From, ray.Direction, out var mount, MAX_RAYCAST_DIST, raycastLayerMaskSO.layerMask, accepts: IsOwnMount)) hit = mount;
        if (hit.Object.Get<IRaycastInteractable>() is not { } tapped)
        {
            UnhandledRaycastHit?.Invoke(hit);
            return;
        }
        tapped.OnInteraction();
        HandledRaycastHit?.Invoke(hit);
    }

    static bool IsStranger(SceneObject thing) => thing.GetAbove<Dino>() is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild } dino && dino.Owner != Game.LocalRider;

    static bool IsOwnMount(Collider collider) => collider.Object == Game.LocalRider?.MountedDino?.clickableColliderTransform;
}
