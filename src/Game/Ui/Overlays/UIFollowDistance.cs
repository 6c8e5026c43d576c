namespace PexloGames;

/// <summary>A follower that shows only near the player, and waits at the edge of the screen when its target is beside it.</summary>
[Unfinished("it does not follow yet")]
public class UIFollowDistance : UIFollowTarget
{
    public float viewDistance = 200;

    /// <summary>How far from the edges of the screen the widget stays.</summary>
    public float edgeBuffer;

    public bool IsPositionClamped { get; private set; }
    public bool TargetInsideViewport { get; private set; }

    public void MakeVisible() => IsVisible = true;
    public void MakeInvisible() => IsVisible = false;
}
