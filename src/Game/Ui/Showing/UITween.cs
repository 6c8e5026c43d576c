namespace PexloGames;

/// <summary>From where a widget comes, seen as the way it moves. It leaves the same way.</summary>
public enum Direction { Up = 0, Down = 1, Left = 2, Right = 3, Center = 4, Transform = 5, OnlyAlpha = 6, TopLeft = 7 }

/// <summary>How a widget enters and leaves with its group, and when its turn is. Tweeners beside it take the place of its own.</summary>
public sealed class UITween : Component, ITouchGuard
{
    const float toggleDuration = 0.25f;

    /// <summary>Lower ones come first and leave last.</summary>
    public float order;

    /// <summary>It leaves before all others.</summary>
    public bool alwaysFirst;

    public Direction moveToDirection;
    public float moveAmount = 100;

    /// <summary>Where it comes from with <see cref="Direction.Transform"/>.</summary>
    public SceneObject? transformReference;

    public bool changeAlpha = true;

    readonly List<Tweener> tweeners = [];
    HidePass? leavesWith;
    bool isBuilt, isForced;

    /// <summary>A group that shows counts on it, and nothing but the hiding of a group takes it away.</summary>
    public bool isToBeEnabled { get; private set; }

    public bool isForward { get; private set; } = true;

    /// <summary>While it is on its way out: a button on it would act in a view that is not its own.</summary>
    public bool KeepsOff { get; private set; }

    /// <summary>Its tweeners are made anew when it moves next.</summary>
    public bool ForceInit
    {
        set => (isForced, isBuilt) = (value, !value);
    }

    public void TweenForward(float duration)
    {
        if (!isBuilt) Init();
        (isForward, KeepsOff) = (true, false);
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
        tweeners.AddRange(Object.GetAll<Tweener>().Where(static tweener => tweener is not ColourTweener));
        if (tweeners.Count > 0 && !isForced) return;

        for (int i = tweeners.Count - 1; i >= 0; i--) Objects.Destroy(tweeners[i]);
        tweeners.Clear();
        if (moveToDirection == Direction.Center) AddGrowing();
        else if (moveToDirection != Direction.OnlyAlpha) Add<SlideTweener>().way = Way();
        if (changeAlpha) AddFading();
        isForced = false;
    }

    internal void Prepare() => (isToBeEnabled, leavesWith) = (true, null);

    internal void LeaveWith(HidePass pass) => (isToBeEnabled, leavesWith, KeepsOff) = (false, pass, Object.IsActive);

    /// <summary>No newer show or hide has taken it over.</summary>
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
        tweener.curve = new Curve(new CurveKey { outSlope = 2 }, new CurveKey { time = 1, value = 1 }); // arrives softly
        tweeners.Add(tweener);
        return tweener;
    }
}
