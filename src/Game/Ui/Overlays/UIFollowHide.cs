namespace PexloGames;

/// <summary>A following widget that shrinks and disappears while its target is far away or out of view.</summary>
public sealed class UIFollowHide : UIFollowDistance
{
    /// <summary>
    /// How far outside the screen the target still counts as in view, in fractions of the screen. Of a large dinosaur nearby the
    /// player sees the legs, while its back is outside. From above nothing is that near.
    /// </summary>
    const float marginBeside = 0.25f, marginAbove = 1;

    /// <summary>
    /// The area that keeps off the fixed parts of the interface, by moving up or down, and aside where that is not enough. Zero if it may
    /// cover them.
    /// </summary>
    public Vector2 room;

    /// <summary>An object that is shown and hidden with the widget.</summary>
    public SceneObject? hijackObject;

    readonly List<Rect> taken = [];
    Vector3 selfOriginalScale;

    protected override void OnStarted()
    {
        selfOriginalScale = Object.LocalScale;
        HasStarted = true;
        if (target.Alive() is null) Enabled = false;
        else Follow();
    }

    protected override void Follow()
    {
        if (target.Alive() is not { } followed || uiCamera is not { } interfaceEye || gameCamera is not { } eye || Game.LocalRider is not { } rider) return;

        var point = eye.ToViewport(Anchor(followed));
        bool isAbove = IsViewTopDown;
        float beside = isAbove ? 0 : marginBeside, above = isAbove ? 0 : marginAbove;
        bool isInView = (point.Z > 0 || eye.isOrthographic) && point.X > -beside && point.X < 1 + beside && point.Y > 0 && point.Y < 1 + above;
        bool shows = isInView && (isAbove || Vector3.Distance(followed.Position, rider.Object.Position) < Reach);
        if (shows)
        {
            PutAt(point);
            PutInside(interfaceEye.OrthographicBounds(), Object.Position);
            if (room != default) KeepOffFixedParts();
        }
        if (alwaysShow) Resize(shows);
        if (shows != IsVisible) IsVisible = shows;
    }

    void KeepOffFixedParts()
    {
        if (Object.GetAbove<Interface>() is not { } root) return;

        StaysUncovered.Collect(taken, except: this);
        Rect wanted = FreePlace.Around(PlaceOverTarget, room), screen = FreePlace.Around(root.Object.Position, Interface.Size);
        Aside = FreePlace.Lift(wanted, taken, screen, Aside.Y) is { } lift ? new(0, lift) : FreePlace.Aside(wanted, taken, screen, Aside) ?? default;
        Object.Position = PlaceOverTarget + new Vector3(Aside, 0);
    }

    void Resize(bool shows)
    {
        Object.LocalScale = shows ? selfOriginalScale : Vector3.Zero;
        hijackObject.Alive()?.ActiveSelf = shows;
    }
}
