using System.Numerics;

namespace Engine;

/// <summary>
/// What a finger or the mouse does to a widget. Every component of the object hears it, whether enabled or not, and so does the
/// one receiver of all that no widget takes. Moves are in pixels, to the right and up.
/// </summary>
public interface IPointerListener
{
    /// <summary>It went down on the object; or that same touch was lifted, wherever it is by then.</summary>
    void OnPress(bool isDown) { }

    /// <summary>Right after the lift, if it was no drag and ended on the object.</summary>
    void OnClick() { }

    /// <summary>The object takes the typing, or gives it back.</summary>
    void OnSelect(bool isSelected) { }

    void OnHover(bool isOver) { }
    void OnDragStart() { }
    void OnDrag(Vector2 delta) { }

    /// <summary>The object under the pointer at the end, if there is one.</summary>
    void OnDragEnd(SceneObject? over) { }

    /// <summary>The wheel was turned, up is above 0.</summary>
    void OnScroll(float lines) { }

    /// <summary>Drags of the object belong to it, and do not scroll the list it lies in.</summary>
    bool TakesDrags => false;
}
