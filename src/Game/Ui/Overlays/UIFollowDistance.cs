namespace PexloGames;

/// <summary>A widget that follows a target while the player is near. If the target is out of view, the widget waits at the edge of the screen.</summary>
public partial class UIFollowDistance : UIFollowTarget
{
    /// <summary>
    /// A sign up to this high still counts as in view, in fractions of the screen's height, because a large animal can reach beyond
    /// the upper edge.
    /// </summary>
    const float highestOverhead = 1.8f;

    static readonly LayerMask houses = LayerMask.Of("Obstacle");

    public float viewDistance = 200;

    /// <summary>The widget's distance from the edges of the screen.</summary>
    public float edgeBuffer;

    /// <summary>More of it at the upper edge, where buttons stand.</summary>
    public float furtherFromTop;

    /// <summary>True if an <see cref="OverlayCrowd"/> finds a free place for it.</summary>
    public bool makesRoom;

    /// <summary>True if it hides once the camera has come so near to its target that this stands before the player.</summary>
    public bool hidesBeforePlayer;

    /// <summary>
    /// True for what the player looks after in his base: it is visible at any distance in the view from above, and never while he tames or plays
    /// a match.
    /// </summary>
    public bool isSeenFromAbove;

    bool isVisible;

    public bool IsPositionClamped { get; private set; }
    public bool TargetInsideViewport { get; private set; }

    /// <summary>The place straight over the target, without <see cref="UIFollowTarget.Aside"/>.</summary>
    public Vector3 PlaceOverTarget { get; private set; }

    public bool IsShown => IsActive && (IsVisible || alwaysShow);

    public override bool IsVisible
    {
        get => isVisible;
        protected set
        {
            bool changes = value != isVisible;
            isVisible = value;
            if (!alwaysShow) SwitchChildren(value);
            if (!changes) return;

            Inbetweens.Jump(Object);
            TellChange(value);
        }
    }

    /// <summary>True if the camera shows the base from above.</summary>
    protected static bool IsViewTopDown => gameCamera is { } eye && MainSceneUIManager.Instance?.CameraMatchesViewCamera(eye, ViewNames.Main) == true;

    /// <summary>The distance from the player up to which the widget shows.</summary>
    protected float Reach => MathF.Min(viewDistance, GameCamera.Instance?.OverlayDrawDistance ?? viewDistance);

    public void MakeVisible() => ForceVisibility(true);
    public void MakeInvisible() => ForceVisibility(false);

    protected override void OnStarted()
    {
        ForceVisibility(alwaysShow);
        Hear(MainSceneUIManager.Instance?.OnViewChanged, FollowNewView);
        base.OnStarted();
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
        bool isInTheWay = isSeenFromAbove && (!NetworkRoomInfo.IsStoryRoom || PlayerScreen.IsShowingView(ViewNames.Capture));
        bool shows = IsAllowed && TargetInsideViewport && isNear && !isInTheWay && !(hidesBeforePlayer && StandsBefore(rider, followed, eye));
        if (shows != IsVisible) IsVisible = shows;
    }

    /// <summary>
    /// True if something as high as a house stands before its target, such as another building, which would seem to bear this name. What is
    /// long, such as a fence, hides nothing.
    /// </summary>
    public bool IsBehindHouse
    {
        get
        {
            const float lowest = 3, longest = 20;

            if (target.Alive() is not { } followed || gameCamera is not { isOrthographic: false, Object.Position: var eye }) return false;

            var way = followed.Position - eye;
            return Physics.Ray(eye, way, out _, way.Length(), houses, TriggerRule.Ignore, one => one.Object != followed.Parent
                && one.Bounds.Size is { Y: > lowest, X: < longest, Z: < longest });
        }
    }

    static bool StandsBefore(Rider rider, SceneObject followed, Camera eye)
    {
        const float nearer = 0.8f;
        return !eye.isOrthographic && eye.ToViewport(followed.Position).Z < eye.ToViewport(rider.Object.Position).Z * nearer;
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

    /// <summary>Places the widget over its target, or at the middle of the left or right edge if the target is out of view.</summary>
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
        var place = Vector3.Clamp(wanted, screen.Min + buffer, screen.Max - buffer - new Vector3(0, furtherFromTop, 0));
        IsPositionClamped = place != wanted;
        PlaceOverTarget = place with { Z = 0 };
        Object.Position = PlaceOverTarget + new Vector3(Aside, 0);
    }
}
