namespace PexloGames;

/// <summary>A follower that shows only near the player, and waits at the edge of the screen while its target is beside it.</summary>
public class UIFollowDistance : UIFollowTarget
{
    /// <summary>Up to this share of the picture's height, a place above it still belongs to somebody who is in it.</summary>
    const float highestOverhead = 1.8f;

    public float viewDistance = 200;

    /// <summary>How far from the edges of the screen the widget stays.</summary>
    public float edgeBuffer;

    /// <summary>An <see cref="OverlayCrowd"/> finds it a free place, also when its bearer is so near that he towers out of the picture.</summary>
    public bool makesRoom;

    /// <summary>Who looks down on the base sees it however far away he stands.</summary>
    public bool isSeenFromAbove;

    MainSceneUIManager? mainSceneUIManager;
    bool isVisible;

    public bool IsPositionClamped { get; private set; }
    public bool TargetInsideViewport { get; private set; }

    /// <summary>Where it would stand if it were alone, and how far it has stepped aside from there.</summary>
    public Vector3 PlaceOverTarget { get; private set; }
    public Vector2 Aside { get; set; }

    public bool IsShown => IsActive && (IsVisible || alwaysShow);

    public override bool IsVisible
    {
        get => isVisible;
        protected set
        {
            bool changes = value != isVisible;
            isVisible = value;
            if (!alwaysShow) SwitchChildren(value);
            if (changes) TellChange(value);
        }
    }

    /// <summary>The camera looks down on the base.</summary>
    protected static bool IsViewTopDown => gameCamera is { } eye && MainSceneUIManager.Instance?.CameraMatchesViewCamera(eye, ViewNames.Main) == true;

    /// <summary>Up to where labels are drawn, measured from the player.</summary>
    protected float Reach => MathF.Min(viewDistance, GameCamera.Instance?.OverlayDrawDistance ?? viewDistance);

    public void MakeVisible() => ForceVisibility(true);
    public void MakeInvisible() => ForceVisibility(false);
    public void ToggleChildVisibility(bool isShown) => SwitchChildren(isShown);

    /// <summary>Where the sight through a point of the picture meets the upright plane at that depth.</summary>
    public static Vector3 GetWorldPositionOnPlane(Vector3 viewportPoint, float z)
    {
        if (gameCamera is not { } eye) return default;

        var ray = eye.RayThroughViewport(new(viewportPoint.X, viewportPoint.Y));
        return ray.Direction.Z == 0 ? ray.From : ray.At((z - ray.From.Z) / ray.Direction.Z);
    }

    protected override void OnStarted()
    {
        ForceVisibility(alwaysShow);
        mainSceneUIManager = MainSceneUIManager.Instance;
        mainSceneUIManager.Alive()?.OnViewChanged += FollowNewView;
        base.OnStarted();
    }

    protected override void OnDestroyed()
    {
        mainSceneUIManager.Alive()?.OnViewChanged -= FollowNewView;
    }

    protected override void Follow()
    {
        if (uiCamera is not { } interfaceEye || gameCamera is not { } eye)
        {
            TellMissingCamera("UICamera is Missing!");
            return;
        }
        if (Game.LocalRider is not { } rider)
        {
            TellMissingCamera("LocalRider is missing!");
            return;
        }
        if (target.Alive() is not { } followed)
        {
            LoseTarget();
            return;
        }

        PutAtEdgeOrOver(Anchor(followed), eye, interfaceEye);
        float reach = Reach;
        bool isNear = isSeenFromAbove && IsViewTopDown || Vector3.DistanceSquared(followed.Position, rider.Object.Position) <= reach * reach;
        bool shows = IsAllowed && TargetInsideViewport && isNear;
        if (shows != IsVisible) IsVisible = shows;
    }

    void FollowNewView(ViewNames? before, ViewNames? now)
    {
        if (IsActive) Follow();
    }

    void LoseTarget()
    {
        if (destroyWithTarget)
        {
            Objects.Destroy(Object);
            return;
        }
        if (IsVisible) IsVisible = false;
        SwitchChildren(false);
    }

    void ForceVisibility(bool isShown)
    {
        IsVisible = isShown;
        if (alwaysShow) SwitchChildren(isShown);
    }

    /// <summary>What is not in the picture waits half way up the side on which it lies.</summary>
    void PutAtEdgeOrOver(Vector3 anchor, Camera eye, Camera interfaceEye)
    {
        var point = eye.ToViewport(anchor);
        TargetInsideViewport = true;
        if (!eye.isOrthographic)
        {
            bool isBehind = point.Z <= 0;
            if (isBehind) point.X = point.X < 0.5f ? float.PositiveInfinity : float.NegativeInfinity;
            if (makesRoom && point.Y is > 1 and < highestOverhead) point.Y = 1;
            TargetInsideViewport = !isBehind && point.X is >= 0 and <= 1 && point.Y is >= 0 and <= 1;
            if (!TargetInsideViewport) point.Y = 0.5f;
        }

        var screen = interfaceEye.OrthographicBounds();
        PutInside(screen, screen.Min + new Vector3(point.X, point.Y, 0) * screen.Size);
    }

    protected void PutInside(Bounds screen, Vector3 wanted)
    {
        var buffer = new Vector3(edgeBuffer, edgeBuffer, 0);
        var place = Vector3.Clamp(wanted, screen.Min + buffer, screen.Max - buffer);
        IsPositionClamped = place != wanted;
        PlaceOverTarget = place with { Z = 0 };
        Object.Position = PlaceOverTarget + new Vector3(Aside, 0);
    }
}
