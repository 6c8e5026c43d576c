/*
 * Staggers the showing and hiding of grouped widgets by the order of their tweens. MoveInChildren
 * prepares the tweens of one group and shows them in ascending order. MoveOutChildren collects
 * groups in a shared HidePass, which a single HideAll routine empties in descending order while
 * each caller waits for its end. The latest request wins: showing takes a widget out of the pass,
 * and hiding makes a waiting Show skip it.
 */
namespace PexloGames;

public sealed partial class UIFramework
{
    /// <summary>The groups that are hidden between <see cref="StartHide"/> and <see cref="EndHide"/>.</summary>
    HidePass? gathering;
    /// <summary>
    /// A flag and not a count: one EndHide releases the pass, however often StartHide was called.
    /// </summary>
    bool startHiding;

    /// <summary>Shows the direct children of an object in the order of their tweens. With instant, only the delay before the first one is left out.</summary>
    public Routine? MoveInChildren(SceneObject? parent, float delay = standardMoveInDelay, IReadOnlyList<SceneObject>? ignoreChildren = null,
        bool instant = false) =>
        parent.Alive() is { } group ? Start(ShowChildren(group, delay, ignoreChildren, instant)) : null;

    /// <summary>Hides the children in reverse order. The routine ends when the last one starts to move, and stopping it does not stop the others.</summary>
    public Routine? MoveOutChildren(SceneObject? parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        if (parent.Alive() is not { } group) return null;

        // Only the call that opens the pass starts HideAll; later groups just join it.
        if (gathering is not { } pass)
        {
            gathering = pass = new HidePass();
            pass.Take(group, ignoreChildren);
            Start(HideAll(pass));
        }
        else pass.Take(group, ignoreChildren);
        return Start(WaitFor(pass));
    }

    public Routine? MoveOutChildrenNoDelay(SceneObject? parent, IReadOnlyList<SceneObject>? ignoreChildren = null) => MoveOutChildren(parent, ignoreChildren);

    /// <summary>All groups that are hidden before <see cref="EndHide"/> leave in one common order.</summary>
    public void StartHide() => startHiding = true;

    public void EndHide() => startHiding = false;

    IEnumerator<Wait> ShowChildren(SceneObject parent, float delay, IReadOnlyList<SceneObject>? ignoreChildren, bool instant)
    {
        List<UITween> coming = [];
        foreach (var child in ChildrenOf(parent))
        {
            if (!child.IsAlive || IsIgnored(child, ignoreChildren) || IsKeptDisabled(child)) continue;

            // Otherwise the pending pass would hide the child again right after this.
            gathering?.Forget(child);
            if (child.Get<UITween>() is { } tween) Prepare(tween, coming);
            else Show(child);
        }
        if (!instant) yield return Wait.RealSeconds(delay);

        float step = 0;
        foreach (var tween in coming.OrderBy(static tween => tween.order))
        {
            if (!tween.IsAlive) continue;
            // With popDelay 0.05, orders 0, 0 and 2 come as two at once and the third 0.1 seconds
            // later.
            if (tween.order != step)
            {
                yield return Wait.RealSeconds((tween.order - step) * popDelay);
                step = tween.order;
            }
            if (tween.IsAlive) Show(tween.Object);
        }
    }

    /// <summary>
    /// Marks the tween as coming, without which Show would refuse it, and stops a deactivation
    /// still pending from an earlier hide. The widget then stays inactive until its turn.
    /// </summary>
    void Prepare(UITween tween, List<UITween> coming)
    {
        gathering?.Forget(tween.Object);
        tween.Prepare();
        Keep(tween.Object);
        tween.Object.ActiveSelf = false;
        coming.Add(tween);
    }

    partial void HideFirst(UITween[] leaving);

    IEnumerator<Wait> HideAll(HidePass pass)
    {
        while (startHiding) yield return Wait.NextFrame;
        // From here on a new request opens its own pass, since this one no longer takes in
        // widgets.
        gathering = null;

        List<UITween> going = [];
        foreach (var uiObject in pass.Widgets)
        {
            if (!uiObject.IsAlive) continue;

            // Done for the whole pass before the first pause, so that widgets still waiting for
            // their turn take no clicks. Show enables the collider again.
            uiObject.Get<WidgetCollider>()?.Enabled = false;
            if (uiObject.Get<UITween>() is not { } tween) Hide(uiObject);
            else
            {
                tween.LeaveWith(pass);
                going.Add(tween);
            }
        }
        UITween[] inOrder = [.. going.OrderByDescending(static tween => tween.order)];
        HideFirst(inOrder);
        // Starts at the highest order, so the first widget leaves without a pause.
        float step = inOrder.Length > 0 ? inOrder[0].order : 0;
        foreach (var tween in inOrder)
        {
            if (!tween.IsLeavingWith(pass)) continue;
            if (tween.order != step)
            {
                yield return Wait.RealSeconds((step - tween.order) * popDelay);
                step = tween.order;
            }
            // Asked again because the widget may have been shown, destroyed or taken over by a
            // later pass during the pause.
            if (tween.IsLeavingWith(pass)) Hide(tween.Object);
        }
        // Set before the last pause, so callers go on without waiting for the popups to be
        // destroyed. A popup opened again meanwhile is kept.
        pass.IsOver = true;

        yield return Wait.RealSeconds(dialogSecondsToLeave);
        foreach (var group in pass.Groups)
            if (group.Alive()?.Get<PopupWindow>() is { GoesWhenHidden: true, IsOpen: false }) Objects.Destroy(group);
    }

    static IEnumerator<Wait> WaitFor(HidePass pass)
    {
        if (!pass.IsOver) yield return Wait.Until(() => pass.IsOver);
    }
}
