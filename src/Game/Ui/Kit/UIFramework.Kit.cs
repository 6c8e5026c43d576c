/*
 * Adds forms of the framework's calls that take whole groups, and fills in its hooks for objects
 * that leave, stay or come again. The group methods go through their list in order and repeat the
 * call for each parent. Objects with a DigDeeper pass the last two hooks on to their own children.
 */
namespace PexloGames;

public partial class UIFramework
{
    /// <summary>
    /// Picks out the tweens marked alwaysFirst; the others in the array are not touched here.
    /// </summary>
    partial void HideFirst(UITween[] leaving)
    {
        foreach (var tween in leaving)
            if (tween.alwaysFirst) Hide(tween.Object);
    }

    partial void OnComingAgain(SceneObject uiObject) => uiObject.Get<DigDeeper>()?.ShowChildren();
    partial void OnStaying(SceneObject uiObject) => uiObject.Get<DigDeeper>()?.HideChildren();

    public void ActivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        // Ignored children keep the state they have; they are not switched off.
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren)) child.ActiveSelf = true;
    }

    public void DeactivateGroup(IReadOnlyList<SceneObject> uiGroup)
    {
        foreach (var parent in uiGroup) DeactivateChildren(parent);
    }

    public void DeactivateUIParents(IReadOnlyList<UIParent> uiParents)
    {
        // A destroyed group is skipped, so that one old entry does not keep the rest from being
        // deactivated.
        foreach (var group in uiParents)
            if (group.IsAlive) DeactivateChildren(group.Object);
    }

    public void ToggleButtonActivity(SceneObject buttonParent, bool active)
    {
        // The buttons are copied to an array first, so that changes below the parent caused by
        // switching one cannot disturb the loop.
        foreach (var button in buttonParent.GetAllBelow<Button>().ToArray()) button.Enabled = active;
    }

    /// <summary>
    /// Each parent gets the same delay and ignore list; the delay does not grow along the group.
    /// </summary>
    public void MoveInGroup(IReadOnlyList<SceneObject> uiGroup, float delay = standardMoveInDelay, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var parent in uiGroup) MoveInChildren(parent, delay, ignoreChildren);
    }

    public void MoveOutGroup(IReadOnlyList<SceneObject> uiGroup, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var parent in uiGroup) MoveOutChildren(parent, ignoreChildren);
    }
}
