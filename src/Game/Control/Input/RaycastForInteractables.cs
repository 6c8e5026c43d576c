namespace PexloGames;

/// <summary>Finds the object that the player has clicked, and lets it react.</summary>
public sealed class RaycastForInteractables : Component
{
    const float MAX_RAYCAST_DIST = 1000, farthestThroughGate = 60;

    static readonly LayerMask mounts = LayerMask.Of(nameof(Layers.ClickableButNotTargettable));

    /// <summary>The layers that can be hit.</summary>
    public LayerMaskSO raycastLayerMaskSO = null!;

    /// <summary>If it is not set, the camera on the same object is used.</summary>
    public Camera? rayCastCamera;

    public Signal<RayHit> UnhandledRaycastHit { get; } = new();

    /// <summary>Raised after an object has reacted.</summary>
    public Signal<RayHit> HandledRaycastHit { get; } = new();

    protected override void OnCreated() => rayCastCamera = rayCastCamera.Alive() ?? Object.Get<Camera>();
    protected override void OnEnabled() => HearWhileOn(InputReceiver.OnClickEvent, OnTap);

    void OnTap(Vector2 screenPoint)
    {
        if (rayCastCamera.Alive() is not { } camera) return;

        var ray = camera.RayThrough(screenPoint);
        if (!Physics.Ray(ray.From, ray.Direction, out var hit, MAX_RAYCAST_DIST, raycastLayerMaskSO.layerMask, accepts: Clickable(ray))) return;

        // A dead dinosaur, or the large collider of a wild one, must not cover the player's own mount.
        if ((IsDead(hit.Object) || IsBesideBody(hit.Object, ray))
            && Physics.Ray(ray.From, ray.Direction, out var mount, MAX_RAYCAST_DIST, raycastLayerMaskSO.layerMask, accepts: IsOwnMount)) hit = mount;
        // Beside the body of the one that waits he means what he sees there.
        else if (IsBesideWaitingMount(hit.Object, ray)
            && Physics.Ray(ray.From, ray.Direction, out var behind, MAX_RAYCAST_DIST, raycastLayerMaskSO.layerMask, accepts: PastOwnMount(ray))
            && (behind.Object.Get<IRaycastInteractable>() is not null || behind.Object.GetAbove<ITargettable>() is not null)) hit = behind;
        if ((hit.Object.Get<IRaycastInteractable>() ?? (hit.Object.GetAbove<ITargettable>() is null ? OwnDinoOn(ray, before: hit.Distance) : null)) is not { } tapped)
        {
            UnhandledRaycastHit.Raise(hit);
            return;
        }
        tapped.OnInteraction();
        HandledRaycastHit.Raise(hit);
    }

    /// <summary>
    /// Nobody clicks on what he cannot see, such as the place where a gate notices who comes, or a dinosaur or a beam that he looks through; nor on
    /// himself, who stands before his work.
    /// </summary>
    public static Predicate<Collider> Clickable(Ray ray) => collider =>
        (!collider.isTrigger || collider.Object.GetAbove<ITargettable>() is not null
            || collider.Object.Get<IRaycastInteractable>() is { } there && !(there is ChangeSceneGate && ShowsDino(ray)))
        && !Dither.IsSeenThrough(collider, ray)
        && !(Game.LocalRider is { MountedDino: null } self && collider.Object.GetAbove<Rider>() == self)
        && (collider.Object.Layer != (int)Layers.ClickableButNotTargettable || IsOnMount(ray));

    /// <summary>Whoever stands in a gate or behind it is meant, and not the way through.</summary>
    static bool ShowsDino(Ray ray) => Objects.All<Dino>().Any(dino => dino.dinoMeshRenderer is { } body && Skin.DistanceTo(body, ray) < farthestThroughGate);

    /// <summary>
    /// True if a click opens the wheel of the mount that the player rides, as it does outside of fights and matches. Then it means nothing
    /// behind it.
    /// </summary>
    public static bool IsForMount(in Ray ray, float before) =>
        NetworkRoomInfo.IsStoryRoom && Game.LocalRider is { MountedDino: not null } rider && OwnMount.MayLeaveSaddle(rider)
        && Physics.Ray(ray.From, ray.Direction, out _, before, mounts, accepts: Clickable(ray));

    /// <summary>True where he sees the mount or himself. Its collider is larger, and would take the clicks on an enemy ahead.</summary>
    static bool IsOnMount(in Ray ray) =>
        Game.LocalRider is { MountedDino.dinoMeshRenderer: { } body } rider
        && (Skin.DistanceTo(body, ray) is not null || !rider.PlayingAsDino && rider.riderRenderer.Alive() is { } self && Skin.DistanceTo(self, ray) is not null);

    static bool IsDead(SceneObject thing) => thing.GetAbove<Dino>() is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild, battleEntity: { IsDead: true } };

    static bool IsBesideBody(SceneObject thing, in Ray ray) =>
        thing.GetAbove<Dino>() is { dinoPositionStatus: Dino.DinoPositionStatus.isInWild, dinoMeshRenderer: { } body } && !ray.Meets(body.Bounds);

    /// <summary>Its collider is larger, so that a small one is easily clicked.</summary>
    static bool IsBesideWaitingMount(SceneObject thing, in Ray ray) =>
        Game.LocalRider is { MountedDino: null, lastMountedDino: { dinoMeshRenderer: { } body } dino } && thing == dino.clickableColliderTransform
        && Skin.DistanceTo(body, ray) is null;

    static Predicate<Collider> PastOwnMount(Ray ray)
    {
        var clickable = Clickable(ray);
        return collider => clickable(collider) && !IsOwnMount(collider);
    }

    /// <summary>
    /// The player can click any part of his waiting mount. Its visible body is larger than its collider. If he looks through it, what
    /// reacts behind it comes first.
    /// </summary>
    static IRaycastInteractable? OwnDinoOn(in Ray ray, float before)
    {
        if (Game.LocalRider is not { MountedDino: null, lastMountedDino: { dinoPositionStatus: Dino.DinoPositionStatus.isInWild } dino }) return null;
        if (dino.dinoMeshRenderer is not { } body || !(Skin.DistanceTo(body, ray) <= before)) return null;

        return dino.clickableColliderTransform.Alive()?.Get<IRaycastInteractable>();
    }

    static bool IsOwnMount(Collider collider) =>
        (Game.LocalRider?.MountedDino ?? Game.LocalRider?.lastMountedDino) is { } dino && collider.Object == dino.clickableColliderTransform;
}
