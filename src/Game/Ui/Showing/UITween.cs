namespace PexloGames;

/// <summary>The direction in which a widget moves when it appears. It leaves the opposite way.</summary>
public enum Direction { Up = 0, Down = 1, Left = 2, Right = 3, Center = 4, Transform = 5, OnlyAlpha = 6, TopLeft = 7 }

/// <summary>Says how a widget appears with its group, and when. Tweeners beside it replace the standard animation.</summary>
public sealed partial class UITween : Component, ITouchGuard
{
    const float toggleDuration = 0.25f;

    /// <summary>Widgets with lower numbers appear first and leave last.</summary>
    public float order;

    public Direction moveToDirection;
    public float moveAmount = 100;

    /// <summary>The starting point for <see cref="Direction.Transform"/>.</summary>
    public SceneObject? transformReference;

    public bool changeAlpha = true;

    readonly List<Tweener> tweeners = [];
    HidePass? leavesWith;
    bool isBuilt, isForced;

    /// <summary>True while the group that contains it is shown or being shown.</summary>
    public bool isToBeEnabled { get; private set; }

    public bool isForward { get; private set; } = true;

    /// <summary>True while it moves out. Clicks are ignored then, because a button would act in the wrong view.</summary>
    public bool KeepsOff { get; private set; }

    /// <summary>Set to create its tweeners again before the next movement.</summary>
    public bool ForceInit
    {
        set => (isForced, isBuilt) = (value, !value);
    }

    public void TweenForward(float duration)
    {
        if (!isBuilt) Init();
        isForward = true;
        KeepsOff = false;
        foreach (var tweener in tweeners)
        {
            tweener.duration = duration;
            tweener.PlayForward();
        }
    }

    public void TweenBack(float duration)
    {
        if (!isBuilt) Init();
        isForward = false;
        foreach (var tweener in tweeners)
        {
            tweener.duration = duration;
            tweener.PlayReverse();
        }
    }

    [ByName]
    public void Toggle()
    {
        if (isForward) TweenBack(toggleDuration);
        else TweenForward(toggleDuration);
    }

    public void Init()
    {
        isBuilt = true;
        tweeners.Clear();
        tweeners.AddRange(Object.GetAll<Tweener>());
        if (tweeners.Count > 0 && !isForced) return;

        for (int i = tweeners.Count - 1; i >= 0; i--) Objects.Destroy(tweeners[i]);
        tweeners.Clear();
        if (moveToDirection == Direction.Center) AddGrowing();
        else if (moveToDirection != Direction.OnlyAlpha) Add<SlideTweener>().way = Way();
        if (changeAlpha) AddFading();
        isForced = false;
    }

    internal void Prepare()
    {
        isToBeEnabled = true;
        leavesWith = null;
    }

    /// <summary>Called when it is decided that the widget leaves, a frame before it begins to.</summary>
    internal void KeepOff() => KeepsOff = Object.IsActive;

    internal void LeaveWith(HidePass pass)
    {
        isToBeEnabled = false;
        leavesWith = pass;
        KeepOff();
    }

    /// <summary>False if a later call has shown or hidden the widget since.</summary>
    internal bool IsLeavingWith(HidePass pass) => IsAlive && leavesWith == pass;

    protected override void OnDisabled() => KeepsOff = false;

    Vector3 Way() => moveToDirection switch
    {
        Direction.Up => new(0, -moveAmount, 0),
        Direction.Down => new(0, moveAmount, 0),
        Direction.Left => new(moveAmount, 0, 0),
        Direction.Right => new(-moveAmount, 0, 0),
        Direction.Transform when transformReference.Alive() is { } from => from.LocalPosition - Object.LocalPosition,
        Direction.TopLeft => -Object.LocalPosition,
        _ => Vector3.Zero,
    };

    void AddGrowing()
    {
        var growing = Add<ScaleTweener>();
        (growing.from, growing.to) = (Vector3.Zero, Object.LocalScale);
        Object.LocalScale = Vector3.Zero;
    }

    void AddFading()
    {
        var fading = Add<AlphaTweener>();
        fading.from = 0;
        if (!isForced && Object.Get<Widget>() is { } widget) fading.to = widget.alpha;
    }

    T Add<T>() where T : Tweener, new()
    {
        var tweener = Object.Add<T>();
        tweener.Enabled = false;
        tweener.curve = new Curve(new CurveKey { outSlope = 2 }, new CurveKey { time = 1, value = 1 }); // slows down at the end
        tweeners.Add(tweener);
        return tweener;
    }
}
