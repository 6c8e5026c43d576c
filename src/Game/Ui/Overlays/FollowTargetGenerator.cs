namespace PexloGames;

/// <summary>Creates widgets that follow objects in the world.</summary>
public sealed class FollowTargetGenerator : Component
{
    public SceneObject followTargetParent = null!;
    public float yOffset = 1;

    /// <summary>Without a parent the widget gets the usual one. An infinite offset stands for the default height.</summary>
    public UIFollowTarget SpawnUIPrefabForTransform(SceneObject target, Template template, SceneObject? parent, float offsetOnY)
    {
        const float outOfPicture = -10000; // until it has seen where its target is

        var widget = Interface.AddChild(parent.Alive() ?? followTargetParent, template);
        widget.LocalPosition = new(outOfPicture, 0, 0);
        var follower = widget.Get<UIFollowTarget>() ?? widget.Add<UIFollowDistance>();
        follower.target = target;
        follower.yOffset = float.IsPositiveInfinity(offsetOnY) ? yOffset : offsetOnY;
        return follower;
    }
}
