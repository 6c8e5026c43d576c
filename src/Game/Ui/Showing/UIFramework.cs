namespace PexloGames;

/// <summary>
/// Brings groups of widgets onto the screen and away again, one after the other, also while the game is paused. Its routines are its
/// own: they go on when the group that they move is deactivated.
/// </summary>
[Order(Created = -70)]
public sealed partial class UIFramework : Component
{
    /// <summary>How long a group waits before its first widget comes.</summary>
    public const float standardMoveInDelay = 0.25f;

    static readonly PerGame<UIFramework?> instance = new(() => null);

    public SceneObject uiRoot = null!;

    /// <summary>How long a widget takes to enter or leave.</summary>
    public float tweenDuration = 0.2f;

    /// <summary>From one step of the order to the next.</summary>
    public float popDelay = 0.05f;

    readonly Dictionary<SceneObject, Routine?> leaving = [];

    public static UIFramework? Instance => instance.Value.Alive();

    /// <summary>A widget with a tween comes only if a group has prepared it.</summary>
    public bool Show(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        if (uiObject.Get<UITween>() is { isToBeEnabled: false } || IsIgnored(uiObject, ignoreChildren) || IsKeptDisabled(uiObject)) return false;

        if (uiObject.Get<WidgetCollider>() is { } collider && uiObject.Get<OneClickAndReset>() is not { ButtonIsDisabled: true }) collider.Enabled = true;
        uiObject.Get<TabSwitcher>()?.Show();
        Keep(uiObject);
        uiObject.ActiveSelf = true;
        return TweenShow(uiObject);
    }

    public bool Hide(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren = null) =>
        uiObject.IsActive && !IsIgnored(uiObject, ignoreChildren) && TweenHide(uiObject);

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
        return tween is not null;
    }

    public void ActivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren)) child.ActiveSelf = true;
    }

    /// <summary>At once. Those that are marked to stay, and those that are about to come, stay.</summary>
    public void DeactivateChildren(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren) && child.Get<DontDisable>() is null && child.Get<UITween>() is not { isToBeEnabled: true }) child.ActiveSelf = false;
    }

    public void DeactivateChildrenForced(SceneObject parent, IReadOnlyList<SceneObject>? ignoreChildren = null)
    {
        foreach (var child in ChildrenOf(parent))
            if (!IsIgnored(child, ignoreChildren)) child.ActiveSelf = false;
    }

    public void DeactivateGroup(IReadOnlyList<SceneObject> uiGroup)
    {
        foreach (var parent in uiGroup) DeactivateChildren(parent);
    }

    public void DeactivateUIParents(IReadOnlyList<UIParent> uiParents)
    {
        foreach (var group in uiParents)
            if (group.IsAlive) DeactivateChildren(group.Object);
    }

    public void ToggleButtonActivity(SceneObject buttonParent, bool active)
    {
        foreach (var button in buttonParent.GetAllBelow<Button>().ToArray()) button.Enabled = active;
    }

    protected override void OnCreated() => instance.Claim(this);

    static SceneObject[] ChildrenOf(SceneObject parent) => [.. parent.Children];

    static bool IsIgnored(SceneObject uiObject, IReadOnlyList<SceneObject>? ignoreChildren) => ignoreChildren?.Contains(uiObject) == true;

    static bool IsKeptDisabled(SceneObject uiObject) => uiObject.Get<ShowUICheck>() is { keepDisabled: true };

    /// <summary>When its way out is over. One that is already leaving leaves at its time.</summary>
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
