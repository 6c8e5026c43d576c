using System.Numerics;

namespace Engine;

/// <summary>Something that the player takes up and moves. What a drag does is up to those who derive from it.</summary>
[Unfinished("hears no drags")]
public class DragItem : Component, IPointerListener
{
    public bool interactable = true;

    protected virtual void OnPressed(bool isDown) { }
    protected virtual void OnDragStarted() { }

    /// <summary>In pixels, to the right and up.</summary>
    protected virtual void OnDragMoved(Vector2 delta) { }

    protected virtual void OnReleasedOn(SceneObject? surface) { }
    protected virtual void OnDragEnded() { }
}
