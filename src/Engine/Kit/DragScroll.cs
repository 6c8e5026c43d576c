/*
 * Passes drags and turns of the wheel on to scrollView, as if they had met the list itself.
 * Without a living list it takes no drags, and the calls do nothing.
 */
using System.Numerics;

namespace Engine;

/// <summary>Lets the player scroll a list by dragging an object outside of it.</summary>
public sealed class DragScroll : Component, IPointerListener
{
    public ScrollView? scrollView;

    IPointerListener? List => scrollView.Alive();

    bool IPointerListener.TakesDrags => List is not null;

    void IPointerListener.OnDragStart() => List?.OnDragStart();
    void IPointerListener.OnDrag(Vector2 delta) => List?.OnDrag(delta);
    void IPointerListener.OnDragEnd(SceneObject? over) => List?.OnDragEnd(over);
    void IPointerListener.OnScroll(float lines) => List?.OnScroll(lines);

    protected internal override void OnCreated()
    {
        // A collider that is already there is kept.
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
    }
}
