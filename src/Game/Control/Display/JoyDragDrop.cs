namespace PexloGames;

/// <summary>
/// The knob of a joystick. It follows the finger inside a circle, goes to one that is put down beside it, and returns to the middle when it
/// is released. Keys can move it as well.
/// </summary>
public sealed partial class JoyDragDrop : DragItem
{
    /// <summary>Seconds in which a key moves it from the middle to the edge.</summary>
    const float pushSeconds = 0.12f;

    public bool xConstrained;

    Vector2 dragged, pushed;

    /// <summary>True if it was taken from a finger that may still lie on it, as by a film.</summary>
    bool isTaken;

    bool isDragged;

    /// <summary>The longest distance from the middle. Its joystick sets this.</summary>
    public float range { get; set; } = 50;

    /// <summary>True while a finger or keys move it.</summary>
    public bool pressed => isDragged || pushed != default;

    /// <summary>True while a finger touches it or keys move it.</summary>
    public bool isHeld { get => field || pushed != default; private set; }

    /// <summary>Moves the knob for keys. Has to be called in every frame; a finger has priority.</summary>
    public void Push(Vector2 direction)
    {
        if (isTaken && Pointer.IsPressed(Object)) OnPressed(true);
        isTaken = false;
        if (isDragged) direction = default;
        if (direction == default && pushed == default) return;

        float most = Delta / pushSeconds;
        var way = Held(direction) - pushed;
        pushed = way.Length() <= most || direction == default ? Held(direction) : pushed + way / way.Length() * most;
        if (!isDragged) Object.LocalPosition = new(pushed * range, Object.LocalPosition.Z);
    }

    protected override void OnPressed(bool isDown)
    {
        isHeld = isDown;
        dragged = isDown ? Held(WayToFinger()) : default;
        isDragged = dragged != default;
        if (isDragged || !isDown) FollowFinger();
    }

    protected override void OnDragStarted() => isDragged = true;

    protected override void OnDragMoved(Vector2 delta)
    {
        // The unlimited way is kept, so that a finger outside the circle has to come back before the knob moves.
        dragged = Held(dragged + delta / Interface.PixelsPerUnit);
        FollowFinger();
    }

    protected override void OnDragEnded()
    {
        dragged = default;
        isDragged = false;
        Object.LocalPosition = new(0, 0, Object.LocalPosition.Z);
    }

    protected override void OnEnabled() => interactable = true;

    /// <summary>Resets the knob, or the player would keep walking.</summary>
    protected override void OnDisabled()
    {
        isTaken |= isHeld;
        isHeld = isDragged = false;
        dragged = pushed = default;
        Object.LocalPosition = new(0, 0, Object.LocalPosition.Z);
    }

    void FollowFinger()
    {
        var place = dragged.Length() <= range ? dragged : dragged / dragged.Length() * range;
        Object.LocalPosition = new(place, Object.LocalPosition.Z);
    }

    /// <summary>None if the finger is on the knob itself, which stays where it is until it is dragged.</summary>
    Vector2 WayToFinger()
    {
        if (Object.GetAbove<Interface>() is not { } screen || Object.Get<Widget>() is not { } knob) return default;

        var way = (screen.FromScreen(Pointer.Position) - Object.Position).AsVector2();
        return way.Length() > knob.Size.X / 2 ? way : default;
    }

    Vector2 Held(Vector2 way) => new(xConstrained ? 0 : way.X, StaysLevel ? 0 : way.Y);

    partial bool StaysLevel { get; }
}
