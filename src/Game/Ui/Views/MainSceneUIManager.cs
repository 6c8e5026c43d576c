namespace PexloGames;

/// <summary>
/// Knows which view the player sees and which popups lie over it, and switches between them. What the player sees, and whether the
/// world hears him, follows from that alone.
/// </summary>
[Order(Created = -60)]
public sealed partial class MainSceneUIManager : Component
{
    static readonly PerGame<MainSceneUIManager?> instance = new(() => null);

    /// <summary>Full-screen widgets hold on to it.</summary>
    public SceneObject uIRoot = null!;
    public UIViewLookup views = [];

    /// <summary>All open ones. Only the last shows; the others come back one after the other.</summary>
    readonly List<PopupWindow> popupStack = [];

    /// <summary>The view before and the one from now on.</summary>
    public event Action<ViewNames?, ViewNames?>? OnViewChanged;
    public event Action<PopupWindow>? PopupWindowShown, PopupWindowHidden;

    public static MainSceneUIManager? Instance => instance.Value.Alive();

    public UIView? CurrentView { get => field.Alive(); private set; }
    public ViewNames? CurrentViewName { get; private set; }
    public ViewNames? PreviousViewName { get; private set; }

    /// <summary>How the player last saw the world: from behind, or all of the base from above.</summary>
    public ViewNames WorldViewName { get; private set; } = ViewNames.Follow;

    public UIView? PreviousView => PreviousViewName is { } name ? GetView(name) : null;

    /// <summary>The popup that lies on top, if there is one.</summary>
    public PopupWindow? CurrentPopup => popupStack.FindLast(static popup => popup.IsAlive).Alive();

    /// <summary>The one that was hidden last.</summary>
    public PopupWindow? PreviousPopup { get => field.Alive(); private set; }

    public bool HasPopupWindowWaiting => CurrentPopup is not null;

    /// <summary>Looks down on the base.</summary>
    public Camera? mainCamera => GetView(ViewNames.Main)?.viewCamera.Alive();
    public MainViewNavigator? mainViewNavigator => mainCamera?.Object.Get<MainViewNavigator>().Alive();
    public FollowTextDisplayer? followTextDisplayer => Object.Get<FollowTextDisplayer>().Alive();
    public UIOverlayDisplayer? uiOverlayDisplayer => Object.Get<UIOverlayDisplayer>().Alive();

    public UIView? GetView(ViewNames viewName) => views.GetValueOrDefault(viewName).Alive();

    public bool IsShowingView(ViewNames view) => CurrentViewName == view;

    public bool CameraMatchesViewCamera(Camera camera, ViewNames view) => camera == mainCamera;

    /// <summary>While a popup is open the new view waits for it to close. The groups to ignore stay on the screen.</summary>
    public void ChangeView(ViewNames newViewName, bool force = false, IReadOnlyList<UIParent>? otherParentsToIgnore = null)
    {
        if (GameCamera.Instance is { } eye && eye.Object.Get<DitherCameraOccluders>() is { } occluders)
        {
            if (newViewName is ViewNames.Follow or ViewNames.Capture) occluders.Enable(); // whoever tames must see it
            else occluders.Disable();
        }
        if (newViewName != ViewNames.Follow) CloseMap();
        if (!force && CurrentViewName == newViewName || GetView(newViewName) is not { } newView) return;

        var oldView = CurrentView;
        (CurrentView, PreviousViewName, CurrentViewName) = (newView, CurrentViewName, newViewName);
        if (newViewName is ViewNames.Main or ViewNames.Follow) WorldViewName = newViewName;
        oldView.Alive()?.HideView(newView, otherParentsToIgnore);
        if (CurrentPopup is null) newView.ShowView(oldView);
        SettleWorld();
        OnViewChanged?.Invoke(PreviousViewName, CurrentViewName);
    }

    /// <summary>The base from above, with something in its middle.</summary>
    public void ShowFromAbove(SceneObject thing)
    {
        ChangeView(ViewNames.Main);
        mainViewNavigator?.MoveToLookAt(thing);
    }

    public void ShowPreviousView()
    {
        if (PreviousViewName is { } name) ChangeView(name);
    }

    /// <summary>The screen is empty afterwards, and its camera goes on.</summary>
    public void HideCurrentView(bool instantly)
    {
        if (CurrentView is not { } view) return;

        if (instantly) UIFramework.Instance?.DeactivateUIParents(view.uiParents);
        view.HideView(null, null);
        view.viewCamera.Alive()?.Object.ActiveSelf = true;
    }

    public void ShowPopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsToShow)
    {
        popupStack.Remove(popupWindow);
        popupStack.Add(popupWindow);

        if (CurrentView is { } view)
        {
            popupWindow.popUpCamera = view.viewCamera.Alive();
            if (Covers(popupWindow, view)) view.HideViewFromPopup(parentsToShow);
            popupWindow.popUpCamera?.Object.ActiveSelf = true;
        }
        SettleWorld();
        PopupWindowShown?.Invoke(popupWindow);
    }

    public void HidePopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsBeingShown)
    {
        if (popupStack.FindLast(popup => popup == popupWindow || popup.IsAlive) is var top && top != popupWindow && top.Alive() is not null) return;

        popupStack.RemoveAll(popup => popup == popupWindow || !popup.IsAlive);
        ShowNextPopup();
        if (CurrentPopup is null) BringBackView(parentsBeingShown);
        SettleWorld();
        PopupWindowHidden?.Invoke(popupWindow);
        PreviousPopup = popupWindow;
    }

    /// <summary>Takes the popup off the top and brings nothing back: another popup or view follows.</summary>
    public void ClearPopup(PopupWindow popupWindow)
    {
        popupStack.Remove(popupWindow);
        SettleWorld();
    }

    /// <summary>It shows, or waits below another one.</summary>
    public bool IsOpen(PopupWindow popupWindow) => popupStack.Contains(popupWindow);

    public void ClearAllPopups()
    {
        while (CurrentPopup is { } top)
        {
            top.Hide();
            popupStack.Remove(top);
        }
    }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>Menus stay visible below most popups.</summary>
    static bool Covers(PopupWindow popup, UIView view) => view is not MenuView || popup.HideMenuWhenShowing;

    /// <summary>One that has nothing to show any more lets the next one come.</summary>
    void ShowNextPopup()
    {
        while (CurrentPopup is { Showing: false } next)
        {
            next.Show();
            if (!next.Showing) popupStack.Remove(next);
        }
    }

    void BringBackView(IReadOnlyList<UIParent> parentsBeingShown)
    {
        if (CurrentView is { Showing: false } view) view.ShowViewFromPopup(parentsBeingShown);
        else foreach (var group in parentsBeingShown)
            if (group.IsAlive && CurrentView?.uiParents.Contains(group) != true) group.Hide();
        foreach (var any in views.Values) any.Alive()?.SetCameraState();
        SoundManager.Instance?.PlayBackButton();
    }

    static void CloseMap()
    {
        if (Objects.First<MapUpdater>() is not { showing: true } map || !map.DoesSceneHasMap(Scenes.Active.Name)) return;

        map.showing = false;
        map.PerformAnimation(false);
    }
}
