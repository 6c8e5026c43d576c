namespace PexloGames;

/// <summary>Keeps a widget over a thing of the world, and hides it while the thing is out of the picture.</summary>
[Unfinished("it does not follow yet")]
public class UIFollowTarget : Component, IWorldFollower
{
    public SceneObject? target;

    /// <summary>The children stay, whatever the rules say.</summary>
    public bool alwaysShow;
    public bool destroyWithTarget = true;
    public float yOffset = -0.1f;
    public float zOffset;

    /// <summary>While the base is seen from above.</summary>
    public bool canShowInMainView = true;

    /// <summary>In all other views.</summary>
    public bool canShowInPerspective = true;

    public event Action<bool>? onChange;

    public virtual bool IsVisible { get; protected set; }
    public float OffsetY => yOffset;
    public float OffsetZ => zOffset;

    public void SetOffsetY(float offset) => yOffset = offset;
    public void SetOffsetZ(float offset) => zOffset = offset;

    public void FollowWorld() => onChange?.Invoke(IsVisible);
}
