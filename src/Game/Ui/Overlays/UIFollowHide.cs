namespace PexloGames;

/// <summary>A follower that shrinks to nothing when its target is far away or out of the picture.</summary>
[Unfinished("it does not follow yet")]
public sealed class UIFollowHide : UIFollowDistance
{
    /// <summary>Shown and hidden with the widget.</summary>
    public SceneObject? hijackObject;
}
