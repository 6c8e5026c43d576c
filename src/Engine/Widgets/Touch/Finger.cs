using System.Numerics;

namespace Engine;

/// <summary>The mouse button or a finger, from the touch to its end.</summary>
sealed class Finger
{
    /// <summary>The distance in pixels up to which a touch still counts as a tap.</summary>
    const float tapReach = 8;

    /// <summary>
    /// Whoever clicks twice means what was there at first. So the second click reaches nothing that has come to this place since, such as
    /// a button that the first one has opened, or the world behind a page that it has closed.
    /// </summary>
    const double secondsOfDoubleClick = 0.35;

    Vector2 from, screen;
    bool isDown, isDragging, isEcho;
    double downSince = double.NegativeInfinity;

    (SceneObject? On, Vector2 At, double When) clicked = (null, default, double.NegativeInfinity);

    public Vector2 Position { get; private set; }
    public SceneObject? Over { get; private set; }

    /// <summary>The object on which the touch began. It is also informed of its end.</summary>
    public SceneObject? Pressed { get; private set; }

    /// <summary>When the touch before the latest one began.</summary>
    public double DownBefore { get; private set; } = double.NegativeInfinity;

    /// <summary>True if a touch now would be the second half of a double click that began with this one.</summary>
    public bool IsDoubleClick(Vector2 firstAt, double firstWhen) =>
        Vector2.Distance(Position, firstAt) < tapReach && Time.RealSinceStart - firstWhen < secondsOfDoubleClick;

    public void Follow(Vector2 position, bool isHeld)
    {
        var moved = position - Position;
        Position = position;
        var size = new Vector2(Screen.Width, Screen.Height);
        if (size != screen)
        {
            // Places are counted from below: the window has moved, and not the finger.
            from += moved;
            moved = default;
            screen = size;
        }
        Hover(TouchFinder.At(position));

        if (isHeld && !isDown) GoDown();
        else if (isHeld && moved != Vector2.Zero) Drag(moved);
        else if (!isHeld && isDown) Lift();
    }

    void Hover(SceneObject? now)
    {
        var before = Over.Alive();
        if (now == before) return;

        Over = now;
        if (before is not null) Pointer.Tell(before, static listener => listener.OnHover(false));
        if (now is not null) Pointer.Tell(now, static listener => listener.OnHover(true));
    }

    void GoDown()
    {
        isEcho = Over != clicked.On && IsDoubleClick(clicked.At, clicked.When);
        isDown = true;
        (DownBefore, downSince) = (downSince, Time.RealSinceStart);
        isDragging = false;
        from = Position;
        Pressed = Over;
        if (isEcho) return;

        if (Pressed.Alive()?.Get<TextInput>() is null) Pointer.Selected = null;
        Pointer.Tell(Pressed, static listener => listener.OnPress(true));
    }

    void Drag(Vector2 moved)
    {
        if (!isDragging)
        {
            if (Vector2.Distance(from, Position) < tapReach) return;
            if (isEcho) Pointer.Tell(Pressed, static listener => listener.OnPress(true));
            isEcho = false;
            isDragging = true;
            moved = Position - from;
            TellDrag(static listener => listener.OnDragStart());
        }
        TellDrag(listener => listener.OnDrag(moved));
    }

    void Lift()
    {
        isDown = false;
        var pressed = Pressed;
        Pressed = null;
        if (isEcho) return;

        if (!isDragging) clicked = (pressed, Position, Time.RealSinceStart);
        Lift(pressed);
    }

    void Lift(SceneObject? pressed)
    {
        if (pressed is { IsAlive: false }) return;

        Pointer.Tell(pressed, static listener => listener.OnPress(false));
        if (isDragging) TellDrag(listener => listener.OnDragEnd(Over), pressed);
        else if (pressed == Over && pressed is not { IsAlive: false } && Vector2.Distance(from, Position) < tapReach)
            Pointer.Tell(pressed, static listener => listener.OnClick());
    }

    void TellDrag(Action<IPointerListener> what) => TellDrag(what, Pressed);

    /// <summary>Sends a drag to the object and to the list around it, unless the object uses drags itself.</summary>
    static void TellDrag(Action<IPointerListener> what, SceneObject? pressed)
    {
        if (pressed is { IsAlive: false }) return;

        Pointer.Tell(pressed, what);
        if (pressed is null || pressed.GetAll<IPointerListener>().Any(static listener => listener.TakesDrags)) return;
        if (Pointer.ListAround(pressed) is { } list) what(list);
    }
}
