/*
 * Puts a copy of the label prefab under followTextParent, writes the term on it and lets it follow
 * the target.
 */
namespace PexloGames;

public partial class FollowTextGenerator
{
    public UIFollowTarget AddLabelToTransform(SceneObject target, string term)
    {
        var label = Interface.AddChild(followTextParent, followUILabelPrefab);
        label.Name = "FollowLabel_" + term;
        if (label.Get<PlayerNameOverlay>() is { } sign) DynamicLocalizedUILabel.On(sign.nameLabel).SetTextFromTerm(term);
        // A follower that the prefab already has is used again, not doubled.
        var follower = label.Get<UIFollowTarget>() ?? label.Add<UIFollowTarget>();
        (follower.target, follower.yOffset) = (target, yOffset);
        return follower;
    }
}
