namespace PexloGames;

/// <summary>From where a widget comes; it leaves the same way.</summary>
public enum Direction { Up = 0, Down = 1, Left = 2, Right = 3, Center = 4, Transform = 5, OnlyAlpha = 6, TopLeft = 7 }

/// <summary>How a widget enters and leaves with its group, and when its turn is.</summary>
[Unfinished("it does not move yet")]
public sealed class UITween : Component
{
    /// <summary>Lower ones come first and leave last.</summary>
    public float order;

    /// <summary>Leaves before all others.</summary>
    public bool alwaysFirst;

    public Direction moveToDirection;
    public float moveAmount = 100;

    /// <summary>Where it comes from with <see cref="Direction.Transform"/>.</summary>
    public SceneObject? transformReference;
    public bool changeAlpha = true;

    /// <summary>A group that is about to show counts on it; nobody hides it meanwhile.</summary>
    public bool isToBeEnabled { get; set; }

    public bool ForceInit { set { } }

    public void TweenForward(float duration) { }
    public void TweenBack(float duration) { }
    [ByName] public void Toggle() { }
}
