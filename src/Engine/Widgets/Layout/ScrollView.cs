using System.Numerics;

namespace Engine;

/// <summary>
/// Scrolls everything below it except its bars, by dragging or with the mouse wheel. It continues for a while after it was released, and
/// returns when it was pulled too far. The panel beside it clips the content.
/// </summary>
[Order(Created = -40)]
public sealed class ScrollView : Component, IPointerListener, IArranges
{
    const float perLine = 60, momentumKept = 0.92f, pullBackShare = 0.2f, still = 0.05f, overPullShare = 0.5f, margin = 12;

    public bool horizontal;
    public bool vertical = true;

    /// <summary>0 at the top, 1 at the bottom.</summary>
    public Slider? verticalBar;
    public Slider? horizontalBar;

    readonly List<SceneObject> content = [];
    Vector2 scrolled, least, most;
    Vector2? wanted;
    bool isHeld, isFollowingBar, isMeasured, isOutdated;

    /// <summary>The speed in units per frame, which decreases by itself.</summary>
    public Vector3 Momentum { get; set; }

    public bool CanMoveVertically => vertical;

    /// <summary>True if the content is higher than the view.</summary>
    public bool NeedsVerticalScrolling
    {
        get
        {
            Measure();
            return vertical && most.Y > 0.5f;
        }
    }

    public bool HasMoreToTheLeft => scrolled.X < -margin;

    /// <summary>Based on the last layout.</summary>
    public bool HasMoreToTheRight => scrolled.X > least.X + margin;

    /// <summary>The distance of the content from its starting position, to the right and up.</summary>
    public Vector2 Scrolled
    {
        get => scrolled;
        set
        {
            wanted = null;
            MoveTo(value);
        }
    }

    /// <summary>Scrolls back to the beginning.</summary>
    public void ResetPosition()
    {
        Momentum = Vector3.Zero;
        wanted = null;
        Measure();
        MoveTo(Vector2.Zero);
        UpdateBars();
    }

    /// <summary>Grids below it do this whenever they lay out their children.</summary>
    internal void MeasureSoon() => isOutdated = true;

    /// <summary>Call it after the content has changed.</summary>
    public void UpdateBars()
    {
        Measure();
        Show(verticalBar.Alive(), most.Y, scrolled.Y);
        Show(horizontalBar.Alive(), -least.X, -scrolled.X);
    }

    /// <summary>Scrolls smoothly to a position within the content.</summary>
    public void GlideTo(Vector2 place)
    {
        LetGo();
        wanted = Within(place);
    }

    /// <summary>The nearest position that shows no empty space beside the content.</summary>
    public Vector2 Within(Vector2 place)
    {
        Measure();
        return Vector2.Clamp(place, least, most);
    }

    void IPointerListener.OnPress(bool isDown)
    {
        if (isDown) Momentum = Vector3.Zero;
    }

    void IPointerListener.OnDragStart()
    {
        Measure();
        LetGo();
        isHeld = true;
        wanted = null;
        Momentum = Vector3.Zero;
    }

    void IPointerListener.OnDrag(Vector2 delta)
    {
        var units = Allowed(delta / Interface.PixelsPerUnit);
        if (scrolled != Vector2.Clamp(scrolled, least, most)) units *= overPullShare;
        MoveTo(scrolled + units);
        Momentum = Vector3.Lerp(Momentum, new(units, 0), 0.6f);
        UpdateBarValues();
    }

    void IPointerListener.OnDragEnd(SceneObject? over) => isHeld = false;

    void IPointerListener.OnScroll(float lines)
    {
        Measure();
        LetGo();
        var way = vertical ? new Vector2(0, -lines * perLine) : new Vector2(lines * perLine, 0);
        wanted = Vector2.Clamp((wanted ?? scrolled) + way, least, most);
    }

    void IArranges.Arrange()
    {
        if (isOutdated) UpdateBars();
        isOutdated = false;
        isHeld &= Input.PointerIsHeld; // what was touched may be gone, and tells no end
        if (isHeld)
        {
            if (Input.PointerMoved == Vector2.Zero) Momentum *= 0.7f;
            return;
        }

        var before = scrolled;
        if (wanted is { } place)
        {
            MoveTo(Vector2.Distance(scrolled, place) < 0.5f ? place : Vector2.Lerp(scrolled, place, 0.25f));
            if (scrolled == place) wanted = null;
        }
        else
        {
            if (Momentum != Vector3.Zero)
            {
                if (!isMeasured) Measure();
                MoveTo(scrolled + Allowed(new(Momentum.X, Momentum.Y)));
                Momentum = Momentum.Length() < still ? Vector3.Zero : Momentum * momentumKept;
            }
            var inside = Vector2.Clamp(scrolled, least, most);
            if (isMeasured && scrolled != inside) MoveTo(Vector2.Distance(scrolled, inside) < 0.5f ? inside : Vector2.Lerp(scrolled, inside, pullBackShare));
        }
        if (scrolled != before) UpdateBarValues();
    }

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
        verticalBar.Alive()?.Changed.Add(FollowBars);
        horizontalBar.Alive()?.Changed.Add(FollowBars);
        Hear(Object.Get<Widget>()?.Resized, MeasureSoon);
    }

    protected internal override void OnStarted() => UpdateBars();

    /// <summary>Whoever scrolls by himself is not pulled to another place at the same time.</summary>
    void LetGo() => Object.Get<SpringPanel>()?.Enabled = false;

    Vector2 Allowed(Vector2 way) => new(horizontal ? way.X : 0, vertical ? way.Y : 0);

    void MoveTo(Vector2 place)
    {
        var way = new Vector3(place - scrolled, 0);
        if (way == Vector3.Zero) return;

        scrolled = place;
        foreach (var child in Object.Children)
            if (!IsBar(child)) Shift(child, way);
    }

    static void Shift(SceneObject child, Vector3 way)
    {
        if (child.Get<Widget>() is { } widget) widget.Shift += new Vector2(way.X, way.Y);
        else child.LocalPosition += way;
    }

    /// <summary>Calculates the range in which the content can be scrolled.</summary>
    void Measure()
    {
        isMeasured = true;
        var shown = Object.Get<Panel>()?.Shown ?? Object.Get<Widget>()?.LocalRect ?? default;
        Bounds? all = null;
        foreach (var child in Object.Children)
        {
            if (!child.IsActive || IsBar(child)) continue;
            var own = Widget.BoundsBelow(child, measuresEmpty: false);
            if (own.Size == Vector3.Zero) continue;
            own = new(own.Min + child.LocalPosition, own.Max + child.LocalPosition);
            all = all?.With(own) ?? own;
        }
        (least, most) = (Vector2.Zero, Vector2.Zero);
        if (all is not { } box) return;

        if (horizontal) least.X = MathF.Min(0, shown.Max.X - margin - (box.Max.X - scrolled.X));
        if (vertical) most.Y = MathF.Max(0, shown.Y + margin - (box.Min.Y - scrolled.Y));
    }

    bool IsBar(SceneObject child) => child == verticalBar.Alive()?.Object || child == horizontalBar.Alive()?.Object;

    void Show(Slider? bar, float room, float place)
    {
        if (bar is null) return;

        bar.Object.ActiveSelf = room > 0.5f;
        isFollowingBar = true;
        bar.Value = room > 0.5f ? place / room : 0;
        isFollowingBar = false;
    }

    void UpdateBarValues()
    {
        Show(verticalBar.Alive(), most.Y, scrolled.Y);
        Show(horizontalBar.Alive(), -least.X, -scrolled.X);
    }

    void FollowBars()
    {
        if (isFollowingBar) return;

        Momentum = Vector3.Zero;
        LetGo();
        wanted = null;
        Measure();
        MoveTo(new(horizontalBar.Alive() is { } across ? across.Value * least.X : scrolled.X,
            verticalBar.Alive() is { } down ? down.Value * most.Y : scrolled.Y));
    }
}
