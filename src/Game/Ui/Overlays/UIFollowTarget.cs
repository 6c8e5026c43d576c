namespace PexloGames;

/// <summary>Keeps a widget over an object in the world, and hides it while the object is out of view.</summary>
public partial class UIFollowTarget : Component, IWorldFollower
{
    public const string TAG_CAMERA_BASE = "BaseCamera";

    public SceneObject? target;

    /// <summary>True if the children are never hidden.</summary>
    public bool alwaysShow;
    public bool destroyWithTarget = true;
    public float yOffset = -0.1f;
    public float zOffset;

    /// <summary>For a target that grows or is mounted: its height now, in place of <see cref="yOffset"/>.</summary>
    public Func<float>? HeightNow { get; set; }

    /// <summary>True if it shows in the view of the base from above.</summary>
    public bool canShowInMainView = true;

    /// <summary>True if it shows in all other views.</summary>
    public bool canShowInPerspective = true;

    /// <summary>Seconds between two updates while it is hidden.</summary>
    public float updatePosTimeWhileInvis = 1;

    float updatePosTimerWhileInvis;
    float? shownHeight;
    bool hasToldOfMissingCamera;

    /// <summary>Raised with true when the widget appears, and with false when it disappears.</summary>
    public Signal<bool> onChange { get; } = new();

    public virtual bool IsVisible { get; protected set; }

    /// <summary>The distance that the widget has moved aside from the place straight over the target.</summary>
    public Vector2 Aside { get; set; }

    /// <summary>The camera that shows the world now.</summary>
    protected static Camera? gameCamera => MainSceneUIManager.Instance?.CurrentView?.viewCamera.Alive() ?? GameCamera.Instance?.Camera.Alive();

    /// <summary>False if the widget stays hidden when all others are shown again.</summary>
    public bool IsWanted { get; set; } = true;

    protected bool HasStarted { get; set; }

    protected static Camera? uiCamera => UIFramework.Instance?.uiCamera.Alive();

    public void SetOffsetY(float offset) => yOffset = offset;
    public void SetOffsetZ(float offset) => zOffset = offset;

    public static bool IsInsideViewportBoundsXY(Vector3 point) => point.X is > 0 and < 1 && point.Y is > 0 and < 1;

    /// <summary>Updates the position after the cameras have moved.</summary>
    void IWorldFollower.FollowWorld()
    {
        if (HasStarted) Follow();
    }

    protected override void OnStarted()
    {
        HasStarted = true;
        if (target.Alive() is not null) Follow();
        else if (destroyWithTarget) Objects.Destroy(Object);
    }

    protected virtual void Follow()
    {
        if (uiCamera is null) TellMissingCamera("UICamera is Null!");
        if (uiCamera is null || gameCamera is not { } eye) return;

        if (target.Alive() is not { } followed)
        {
            if (destroyWithTarget) Objects.Destroy(Object);
            return;
        }

        var point = eye.ToViewport(Anchor(followed));
        bool isVisible = IsAllowed && point.Z > 0 && IsInsideViewportBoundsXY(point);
        updatePosTimerWhileInvis += Delta;
        if (isVisible) PutAt(point);
        else if (updatePosTimerWhileInvis > updatePosTimeWhileInvis)
        {
            PutAt(point);
            updatePosTimerWhileInvis = 0;
        }

        if (isVisible != IsVisible)
        {
            Inbetweens.Jump(Object);
            IsVisible = isVisible;
            TellChange(isVisible);
        }
        SwitchChildren(isVisible || alwaysShow);
    }

    /// <summary>True if the current view allows this widget.</summary>
    public bool IsAllowed =>
        MainSceneUIManager.Instance?.CurrentView?.viewCamera.Alive()?.Object.Tag == TAG_CAMERA_BASE ? canShowInMainView : canShowInPerspective;

    protected Vector3 Anchor(SceneObject followed)
    {
        const float metresPerSecond = 4;

        if (HeightNow?.Invoke() is { } now) shownHeight = Numbers.Toward(shownHeight ?? now, now, metresPerSecond * Delta);
        return followed.Position + Vector3.UnitY * (shownHeight ?? yOffset) + followed.Forward * zOffset;
    }

    /// <summary>Moves the widget to a point of the screen, from 0 to 1.</summary>
    protected void PutAt(Vector3 viewportPoint)
    {
        if (uiCamera?.FromViewport(viewportPoint) is not { } place) return;

        var local = Object.Parent?.PointFromWorld(place) ?? place;
        Object.LocalPosition = new(local.X + Aside.X, local.Y + Aside.Y, 0);
    }

    protected void SwitchChildren(bool areShown)
    {
        for (int i = 0; i < Object.Children.Count; i++) Object.Children[i].ActiveSelf = areShown;
    }

    protected void TellChange(bool isVisible) => onChange.Raise(isVisible);

    protected void TellMissingCamera(string warning)
    {
        if (hasToldOfMissingCamera) return;

        hasToldOfMissingCamera = true;
        Debug.LogWarning(warning, this);
    }
}
