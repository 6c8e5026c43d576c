using System.Numerics;

namespace Engine;

/// <summary>Moves what lies below it when the player drags or turns the wheel. The panel beside it clips.</summary>
[Unfinished("does not scroll")]
public sealed class ScrollView : Component, IPointerListener
{
    public bool horizontal;
    public bool vertical = true;

    /// <summary>0 at the top, 1 at the bottom.</summary>
    public Slider? verticalBar;
    public Slider? horizontalBar;

    /// <summary>Units per frame that it goes on with; it slows down by itself.</summary>
    public Vector3 Momentum { get; set; }

    public bool CanMoveVertically => vertical;

    /// <summary>There is more than fits.</summary>
    public bool NeedsVerticalScrolling => false;

    /// <summary>Back to the beginning.</summary>
    public void ResetPosition() { }

    public void UpdateBars() { }

    /// <summary>Moves the content by units, to the right and up.</summary>
    public void Scroll(Vector2 by) { }
}

/// <summary>Lets a card or button drag the view it lies in.</summary>
[Unfinished("does not scroll")]
public sealed class DragScroll : Component, IPointerListener
{
    /// <summary>Without one the nearest above.</summary>
    public ScrollView? scrollView;
}
