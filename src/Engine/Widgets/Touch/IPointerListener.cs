using System.Numerics;

namespace Engine;

/// <summary>
/// Receives input from the mouse or a finger on a widget. It is called on every component of the object, even disabled ones, and on a
/// single listener for everything that hits no widget. Movements are in pixels, to the right and up.
/// </summary>
public interface IPointerListener
{
    /// <summary>Called when it is pressed, and with false when the same touch ends, wherever that is.</summary>
    void OnPress(bool isDown) { }

    /// <summary>Called when a touch ends on the object without a drag.</summary>
    void OnClick() { }

    /// <summary>Called when the object starts or stops to receive typed text.</summary>
    void OnSelect(bool isSelected) { }

    void OnHover(bool isOver) { }
    void OnDragStart() { }
    void OnDrag(Vector2 delta) { }

    /// <summary>Called at the end of a drag with the object under the pointer.</summary>
    void OnDragEnd(SceneObject? over) { }

    /// <summary>Called when the mouse wheel is turned. Up is positive.</summary>
    void OnScroll(float lines) { }

    /// <summary>True if drags belong to the object and do not scroll the list around it.</summary>
    bool TakesDrags => false;
}
