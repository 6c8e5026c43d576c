using System.Numerics;

namespace Engine;

/// <summary>An object that the player can drag. Derived classes decide what happens.</summary>
public class DragItem : Component, IPointerListener
{
    public bool interactable = true;

    bool isDragged;

    protected virtual void OnPressed(bool isDown) { }
    protected virtual void OnDragStarted() { }

    /// <summary>The movement in pixels, to the right and up.</summary>
    protected virtual void OnDragMoved(Vector2 delta) { }

    /// <summary>Called with the object under the pointer before the drag ends.</summary>
    protected virtual void OnReleasedOn(SceneObject? surface) { }
    protected virtual void OnDragEnded() { }

    bool IPointerListener.TakesDrags => interactable;

    void IPointerListener.OnPress(bool isDown)
    {
        if (interactable || !isDown) OnPressed(isDown);
    }

    void IPointerListener.OnDragStart()
    {
        if (!interactable) return;
        isDragged = true;
        OnDragStarted();
    }

    void IPointerListener.OnDrag(Vector2 delta)
    {
        if (isDragged) OnDragMoved(delta);
    }

    void IPointerListener.OnDragEnd(SceneObject? over)
    {
        if (!isDragged) return;
        isDragged = false;
        OnReleasedOn(over);
        OnDragEnded();
    }

    protected internal override void OnCreated()
    {
        if (Object.Get<WidgetCollider>() is null) Object.Add<WidgetCollider>();
    }
}
