/*
 * Keeps a number between 0 and 1 in step with a fill sprite, a knob and the pointer. Presses and
 * drags go through FollowPointer, which turns the pointer's place into a number and assigns Value;
 * that setter limits and rounds it and runs Changed. The picture is not touched there: Arrange
 * compares value and size with what it last showed and then updates fill and knob.
 */
using System.Numerics;

namespace Engine;

/// <summary>Shows a value from 0 to 1 that the player can change.</summary>
[Order(Created = -50)]
public sealed class Slider : Component, IPointerListener, IArranges
{
    public float value = 1;

    /// <summary>Filled up to the value.</summary>
    public Sprite? fill;

    /// <summary>Moved to the value.</summary>
    public SceneObject? knob;

    /// <summary>True for a slider from top to bottom.</summary>
    public bool isVertical;

    /// <summary>The number of possible values; 0 has no steps.</summary>
    public int steps;
    public bool canBeDragged = true;
    public Calls? onChange;

    (float, Vector2) shown = (-1, default);
    Handlers? changed;

    /// <summary>Called for every change, by the player or by code.</summary>
    public Handlers Changed => changed ??= Handlers.From(onChange);

    public float Value
    {
        get => value;
        set
        {
            float next = Math.Clamp(value, 0, 1);
            // With 5 steps, 0.3 becomes round(1.2) / 4 = 0.25. Fewer than 2 steps leave the value
            // unrounded, which also avoids a division by zero.
            if (steps > 1) next = MathF.Round(next * (steps - 1)) / (steps - 1);
            if (next == this.value) return;

            this.value = next;
            Changed.Run();
        }
    }

    bool IPointerListener.TakesDrags => canBeDragged;

    void IPointerListener.OnPress(bool isDown)
    {
        if (isDown) FollowPointer();
    }

    void IPointerListener.OnDrag(Vector2 delta) => FollowPointer();

    void IArranges.Arrange()
    {
        var size = Object.Get<Widget>()?.PlacedSize ?? Vector2.Zero;
        if ((value, size) == shown) return;

        shown = (value, size);
        if (fill.Alive() is { } growing)
        {
            growing.fill = isVertical ? Fill.FromTop : Fill.FromLeft;
            growing.fillAmount = value;
        }
        if (knob.Alive()?.Get<Widget>() is not { } moving) return;

        // The knob can travel the slider's length less its own: 200 wide with a knob of 20 gives
        // 180, so 0.75 puts it 45 from the middle.
        float way = Way(size, moving) * (value - 0.5f);
        moving.PutAt(isVertical ? new(0, -way) : new(way, 0));
    }

    protected internal override void OnCreated()
    {
        if (canBeDragged && Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
    }

    void FollowPointer()
    {
        if (!canBeDragged || !IsActive || Object.GetAbove<Interface>() is not { } root || Object.Get<Widget>() is not { } widget) return;

        var point = Object.PointFromWorld(root.FromScreen(Pointer.Position));
        float way = Way(widget.Size, knob.Alive()?.Get<Widget>());
        // Reverses the sum in Arrange: 45 / 180 + 0.5 = 0.75. A knob as long as the slider leaves
        // no way, and the value stays.
        if (way > 0) Value = (isVertical ? -point.Y : point.X) / way + 0.5f;
    }

    float Way(Vector2 size, Widget? moving)
    {
        var own = moving?.Size ?? Vector2.Zero;
        return isVertical ? size.Y - own.Y : size.X - own.X;
    }
}
