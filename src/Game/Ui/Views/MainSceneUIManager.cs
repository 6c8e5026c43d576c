namespace PexloGames;

/// <summary>Knows which view the player sees and which popups lie over it, and switches between them.</summary>
[Unfinished("views and popups do not change yet")]
[Order(Created = -60)]
public sealed class MainSceneUIManager : Component
{
    static readonly PerGame<MainSceneUIManager?> instance = new(() => null);

    public SceneObject uIRoot = null!;
    public OrderedDictionary<ViewNames, UIView> views = [];

    /// <summary>The view before and the one from now on.</summary>
    public event Action<ViewNames?, ViewNames?>? OnViewChanged;
    public event Action<PopupWindow>? PopupWindowShown, PopupWindowHidden;

    public static MainSceneUIManager? Instance => instance.Value.Alive();

    public UIView? CurrentView { get => field.Alive(); private set; }
    public ViewNames? CurrentViewName { get; private set; }
    public ViewNames? PreviousViewName { get; private set; }
    public UIView? PreviousView => PreviousViewName is { } name ? GetView(name) : null;
    public PopupWindow? CurrentPopup { get => field.Alive(); private set; }
    public PopupWindow? PreviousPopup { get => field.Alive(); private set; }
    public bool HasPopupWindowWaiting => false;

    public UIView? GetView(ViewNames viewName) => views.GetValueOrDefault(viewName).Alive();
    public bool IsShowingView(ViewNames view) => CurrentViewName == view;
    public bool CameraMatchesViewCamera(Camera camera, ViewNames view) => false;

    public void ChangeView(ViewNames newViewName, bool force = false, IReadOnlyList<UIParent>? otherParentsToIgnore = null) => OnViewChanged?.Invoke(null, newViewName);
    public void ShowPreviousView() { }
    public void HideCurrentView(bool instantly) { }

    public void ShowPopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsToShow) => PopupWindowShown?.Invoke(popupWindow);
    public void HidePopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsBeingShown) => PopupWindowHidden?.Invoke(popupWindow);
    public void ClearPopup(PopupWindow popupWindow) { }
    public void ClearAllPopups() { }

    public void DisableNavigation() { }
    public void EnableNavigation(bool includingMainViewNav) { }
    public void ShowUIOverlayAndText(bool show) { }
    public void DisableViewNavigationAndOverlayUI() { }
    public void EnableViewNavigationAndOverlayUI() { }

    protected override void OnCreated() => instance.Value = this;
}
