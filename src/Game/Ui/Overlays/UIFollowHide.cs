namespace PexloGames;

/// <summary>A follower that shrinks to nothing while its target is far away or out of the picture.</summary>
public sealed class UIFollowHide : UIFollowDistance
{
    /// <summary>Shown and hidden with the widget.</summary>
    public SceneObject? hijackObject;

    Vector3 selfOriginalScale;

    protected override void OnStarted()
    {
        (selfOriginalScale, HasStarted) = (Object.LocalScale, true);
        if (target.Alive() is null) Enabled = false;
        else Follow();
    }

    protected override void Follow()
    {
        if (target.Alive() is not { } followed || uiCamera is not { } interfaceEye || gameCamera is not { } eye || Game.LocalRider is not { } rider) return;

        var point = eye.ToViewport(Anchor(followed));
        bool isInView = (point.Z > 0 || eye.isOrthographic) && IsInsideViewportBoundsXY(point);
        bool shows = isInView && (IsViewTopDown || Vector3.Distance(followed.Position, rider.Object.Position) < Reach);
        if (shows)
        {
            PutAt(point);
            PutInside(interfaceEye.OrthographicBounds(), Object.Position);
        }
        if (alwaysShow) Resize(shows);
        if (shows != IsVisible) IsVisible = shows;
    }

    void Resize(bool shows)
    {
        Object.LocalScale = shows ? selfOriginalScale : Vector3.Zero;
        if (hijackObject.Alive() is { } borrowed) borrowed.ActiveSelf = shows;
    }
}
