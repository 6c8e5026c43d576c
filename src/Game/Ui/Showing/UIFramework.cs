namespace PexloGames;

/// <summary>
/// Shows and hides groups of widgets, one widget after the other. It also works while the game is paused. Its routines do not stop
/// when the group they move is deactivated.
/// </summary>
[Order(Created = -70)]
public sealed partial class UIFramework : Component, IMessageBoard
{
    /// <summary>Seconds before the first widget of a group appears.</summary>
    public const float standardMoveInDelay = 0.25f;

    static readonly PerGame<UIFramework?> instance = new(() => null);

    public SceneObject uiRoot = null!;

    /// <summary>Seconds in which a widget moves in or out.</summary>
    public float tweenDuration = 0.2f;

    /// <summary>Seconds between two steps of the order.</summary>
    public float popDelay = 0.05f;

    readonly Dictionary<SceneObject, Routine?> leaving = [];

    public static UIFramework? Instance => instance.Value.Alive();

    /// <summary>Called when a widget that stays active comes or goes with its group, for what lies in it.</summary>
    partial void OnComingAgain(SceneObject uiObject);
    partial void OnStaying(SceneObject uiObject);

    /// <summary>Shows a widget. One with a tween is skipped unless its group is being shown.</summary>
    public bool Show(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        if (uiObject.Get<UITween>() is { isToBeEnabled: false } || IsIgnored(uiObject, ignoreChildren) || IsKeptDisabled(uiObject)) return false;

        uiObject.Get<WidgetCollider>()?.Enabled = true;
        uiObject.Get<TabSwitcher>()?.Show();
        Keep(uiObject);
        if (uiObject.ActiveSelf) OnComingAgain(uiObject);
        uiObject.ActiveSelf = true;
        return TweenShow(uiObject);
    }

    public bool Hide(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        if (IsIgnored(uiObject, ignoreChildren)) return false;
        if (uiObject.IsActive) return TweenHide(uiObject);

        // What surrounds it has not come yet, and would bring it along the next time.
        if (uiObject.Get<UITween>() is { isToBeEnabled: false }) uiObject.ActiveSelf = false;
        return false;
    }

    public bool MoveIn(SceneObject uiObject) => Show(uiObject);
    public bool MoveOut(SceneObject uiObject) => Hide(uiObject);

    public bool TweenShow(SceneObject uiObject)
    {
        if (uiObject.Get<UITween>() is not { } tween) return false;

        tween.TweenForward(tweenDuration);
        Keep(uiObject);
        return true;
    }

    public bool TweenHide(SceneObject uiObject)
    {
        var tween = uiObject.Get<UITween>();
        if (tween is { isToBeEnabled: false })
        {
            tween.TweenBack(tweenDuration);
            DeactivateSoon(uiObject);
            return true;
        }
        if (uiObject.Get<DontDisable>() is null) DeactivateSoon(uiObject);
        else OnStaying(uiObject);
        return tween is not null;
    }

    /// <summary>Deactivates the children without an animation, except those marked to stay and those that are about to be shown.</summary>
    public void DeactivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren) && child.Get<DontDisable>() is null && child.Get<UITween>() is not { isToBeEnabled: true })
                child.ActiveSelf = false;
    }

    public void DeactivateChildrenForced(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren)) child.ActiveSelf = false;
    }

    protected override void OnCreated()
    {
        if (instance.Claim(this)) Tell.On(this);
        Hear(Screen.Resized, () => After(Wait.NextFrame, PutInfoInPlace));
    }

    static SceneObject[] ChildrenOf(SceneObject parent) => [.. parent.Children];

    static bool IsIgnored(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren) => ignoreChildren?.Contains(uiObject) == true;

    static bool IsKeptDisabled(SceneObject uiObject) => uiObject.Get<ShowUICheck>() is { keepDisabled: true };

    /// <summary>Deactivates the widget at the end of its animation. If it is leaving already, nothing changes.</summary>
    void DeactivateSoon(SceneObject uiObject)
    {
        if (leaving.TryAdd(uiObject, null)) leaving[uiObject] = Start(Deactivate());

        IEnumerator<Wait> Deactivate()
        {
            yield return Wait.RealSeconds(tweenDuration);
            leaving.Remove(uiObject);
            if (uiObject.IsAlive && uiObject.Get<UITween>() is not { isToBeEnabled: true }) uiObject.ActiveSelf = false;
        }
    }

    void Keep(SceneObject uiObject)
    {
        if (leaving.Remove(uiObject, out var routine)) Stop(routine);
    }
}
