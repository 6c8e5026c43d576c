namespace PexloGames;

/// <summary>Makes widgets that follow things of the world.</summary>
public sealed class FollowTargetGenerator : Component
{
    public SceneObject followTargetParent = null!;
    public float yOffset = 1;

    /// <summary>Without a parent it lies among all the others. An infinite offset asks for the usual one.</summary>
    public UIFollowTarget SpawnUIPrefabForTransform(SceneObject target, Template template, SceneObject? parent, float offsetOnY)
    {
        var widget = Interface.AddChild(parent.Alive() ?? followTargetParent, template);
        var follower = widget.Get<UIFollowTarget>() ?? widget.Add<UIFollowDistance>();
        follower.target = target;
        follower.yOffset = float.IsPositiveInfinity(offsetOnY) ? yOffset : offsetOnY;
        return follower;
    }
}
