namespace PexloGames;

/// <summary>Creates names that follow objects in the world.</summary>
public sealed class FollowTextGenerator : Component
{
    public SceneObject followTextParent = null!;
    public Template followUILabelPrefab = null!;
    public float yOffset = 1;

    public UIFollowTarget AddLabelToTransform(SceneObject target, string term)
    {
        var label = Interface.AddChild(followTextParent, followUILabelPrefab);
        label.Name = "FollowLabel_" + term;
        if (label.Get<PlayerNameOverlay>() is { } sign) DynamicLocalizedUILabel.On(sign.nameLabel).SetTextFromTerm(term);
        var follower = label.Get<UIFollowTarget>() ?? label.Add<UIFollowTarget>();
        follower.target = target;
        follower.yOffset = yOffset;
        return follower;
    }
}
