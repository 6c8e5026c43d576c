namespace PexloGames;

/// <summary>The knob of a stick: it follows the finger within a circle and jumps back when it is let go. Keys can push it as well.</summary>
public sealed class JoyDragDrop : DragItem
{
    /// <summary>Seconds from the middle to the rim when a key pushes.</summary>
    const float pushSeconds = 0.12f;

    public bool xConstrained, yConstrained;

    Vector2 dragged, pushed;
    bool isDragged;

    /// <summary>How far it moves from the middle. Its joystick says it.</summary>
    public float range { get; set; } = 50;

    /// <summary>It is being moved, by a finger or by keys.</summary>
    public bool pressed => isDragged || pushed != default;

    /// <summary>A finger rests on it, or keys push it.</summary>
    public bool isHeld { get => field || pushed != default; private set; }

    /// <summary>Keys lean it that way, for as long as this is called with a direction. A finger has precedence.</summary>
    public void Push(Vector2 direction)
    {
        if (isDragged) direction = default;
        if (direction == default && pushed == default) return;

        float most = Time.RealDelta / pushSeconds;
        var way = Held(direction) - pushed;
        pushed = way.Length() <= most || direction == default ? Held(direction) : pushed + way / way.Length() * most;
        if (!isDragged) Object.LocalPosition = new(pushed * range, Object.LocalPosition.Z);
    }

    protected override void OnPressed(bool isDown)
    {
        isHeld = isDown;
        if (isDown) isDragged = false;
    }

    protected override void OnDragStarted() => isDragged = true;

    protected override void OnDragMoved(Vector2 delta)
    {
        // The way is not limited: a finger that has left the circle comes back the whole way before the knob follows.
        dragged = Held(dragged + delta / Interface.PixelsPerUnit);
        var place = dragged.Length() <= range ? dragged : dragged / dragged.Length() * range;
        Object.LocalPosition = new(place, Object.LocalPosition.Z);
    }

    protected override void OnDragEnded()
    {
        dragged = default;
        isDragged = false;
        Object.LocalPosition = new(0, 0, Object.LocalPosition.Z);
    }

    protected override void OnEnabled() => interactable = true;

    /// <summary>Nobody goes on walking because his stick was put away.</summary>
    protected override void OnDisabled()
    {
        isHeld = isDragged = false;
        dragged = pushed = default;
        Object.LocalPosition = new(0, 0, Object.LocalPosition.Z);
    }

    Vector2 Held(Vector2 way) => new(xConstrained ? 0 : way.X, yConstrained ? 0 : way.Y);
}
