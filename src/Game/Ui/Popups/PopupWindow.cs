namespace PexloGames;

/// <summary>A window over the present view. While it shows, the world gets no input; another one that opens over it hides it until it closes.</summary>
[Unfinished("popups do not show yet")]
public class PopupWindow : Component
{
    /// <summary>Groups that show together with the popup.</summary>
    public List<UIParent> uiParentsToShow = [];

    public event Action? OnPopUpShow, OnPopUpHide;

    /// <summary>What draws the world behind it.</summary>
    public Camera? popUpCamera { get => field.Alive(); set; }

    public bool Showing { get; private set; }

    /// <summary>A menu below it is hidden too.</summary>
    public virtual bool HideMenuWhenShowing => false;

    [ByName] public virtual void Show()
    {
        Showing = true;
        OnPopUpShow?.Invoke();
    }

    [ByName] public virtual void Hide()
    {
        Showing = false;
        OnPopUpHide?.Invoke();
    }

    /// <summary>Closes it without bringing back what was below: another popup or view follows.</summary>
    [ByName] public void ClearPopup() => Showing = false;

    public void AddUIParentToShow(UIParent parent) => uiParentsToShow.Add(parent);
    public void RemoveUIParentToShow(UIParent parent) => uiParentsToShow.Remove(parent);

    protected virtual void PlayPopUpOpenSound() { }
    protected virtual void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms) { }
    protected virtual void HideChildren() { }
    protected virtual void OnPopupWindowShown(PopupWindow shown) { }

    protected override void OnCreated() { }
    protected override void OnStarted() { }
    protected override void OnDestroyed() { }
}
