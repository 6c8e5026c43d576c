namespace PexloGames;

/// <summary>Switches between views and popups. It decides what is visible and whether the world gets input, depending on what is open.</summary>
[Order(Created = -60)]
public sealed partial class MainSceneUIManager : PlayerScreen
{
    /// <summary>The parent of full-screen widgets.</summary>
    public SceneObject uIRoot = null!;
    public UIViewLookup views = [];

    /// <summary>All open popups. Only the last one is visible; the others show again when those after them close.</summary>
    readonly List<PopupWindow> popupStack = [];

    public Signal<PopupWindow> PopupWindowShown { get; } = new();
    public Signal<PopupWindow> PopupWindowHidden { get; } = new();

    public new static MainSceneUIManager? Instance => (PlayerScreen.Instance as MainSceneUIManager).Alive();

    public UIView? CurrentView { get => field.Alive(); private set; }
    /// <summary>The view that the player chose last to see the world: from behind, or the base from above.</summary>
    public ViewNames WorldViewName { get; private set; } = ViewNames.Follow;

    /// <summary>The view in which the player saw the world last, even if something was only being shown to him.</summary>
    ViewNames seenWorld = ViewNames.Follow;

    /// <summary>True while the player sees the base from above only because something there is being shown to him.</summary>
    public bool IsShowingSomething => CurrentViewName == ViewNames.Main && WorldViewName != ViewNames.Main;

    /// <summary>The topmost open popup, or null.</summary>
    public PopupWindow? CurrentPopup => popupStack.FindLast(static popup => popup.IsAlive).Alive();

    /// <summary>True for what a menu page shows while a popup lies over it: the player sees it, but can't press it.</summary>
    public static bool IsBelowPopup(SceneObject thing) =>
        Instance is { CurrentPopup: not null, CurrentView: MenuView page } && thing.GetAbove<PopupWindow>() is null && page.Shows(thing);

    /// <summary>The popup that was hidden last.</summary>
    public PopupWindow? PreviousPopup { get => field.Alive(); private set; }

    public override bool HasPopupWindowWaiting => CurrentPopup is not null;
    protected override bool IsShowingPage => CurrentView is MenuView;

    public override MoveMode? MoveMode => CurrentView?.moveMode;
    public override Camera? ViewCamera => CurrentView?.viewCamera.Alive();
    public override Camera? mainCamera => GetView(ViewNames.Main)?.viewCamera.Alive();
    public MainViewNavigator? mainViewNavigator => mainCamera?.Object.Get<MainViewNavigator>().Alive();
    public FollowTextDisplayer? followTextDisplayer => Object.Get<FollowTextDisplayer>().Alive();
    public UIOverlayDisplayer? uiOverlayDisplayer => Object.Get<UIOverlayDisplayer>().Alive();

    public UIView? GetView(ViewNames viewName) => views.GetValueOrDefault(viewName).Alive();

    /// <summary>True for the main camera only, whatever view is named.</summary>
    public bool CameraMatchesViewCamera(Camera camera, ViewNames view) => camera == mainCamera;

    public override bool Refuses(ViewNames view) => view != CurrentViewName && GetView(view)?.needs.RefusePlayer() == true;

    public override void ChangeView(ViewNames newViewName) => ChangeView(newViewName, force: false);

    /// <summary>The ignored groups stay visible.</summary>
    public void ChangeView(ViewNames newViewName, bool force = false, IReadOnlyList<UIParent>? otherParentsToIgnore = null)
    {
        if (Refuses(newViewName)) return;

        if (GameCamera.Instance is { } eye && eye.Object.Get<DitherCameraOccluders>() is { } occluders)
        {
            if (newViewName is ViewNames.Follow or ViewNames.Capture) occluders.Enable(); // whoever tames must see it
            else occluders.Disable();
        }
        if (newViewName != ViewNames.Follow) CloseMap();
        if (!force && CurrentViewName == newViewName || GetView(newViewName) is not { } newView) return;

        var oldView = CurrentView;
        PreviousViewName = CurrentViewName;
        CurrentView = newView;
        CurrentViewName = newViewName;
        Log.Info($"The player sees {newViewName}");
        if (newViewName == ViewNames.Main && !(oldView is MenuView && IsStillAbove)) mainViewNavigator?.FollowPlayer();
        if (newViewName is ViewNames.Main or ViewNames.Follow) WorldViewName = seenWorld = newViewName;
        oldView.Alive()?.HideView(newView, otherParentsToIgnore);
        if (CurrentPopup is null) newView.ShowView(oldView);
        SettleWorld();
        TellViewChanged();
    }

    public override void ShowFromAbove(SceneObject thing, float seconds = float.PositiveInfinity)
    {
        if (Needs.Peace.RefusePlayer()) return;

        var chosen = WorldViewName;
        ChangeView(ViewNames.Main);
        WorldViewName = chosen;
        mainViewNavigator?.MoveToLookAt(thing, seconds);
    }

    public override void ShowDino(PlayerDino? dino) => DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);

    public override void StopShowing()
    {
        if (IsShowingSomething) ChangeView(WorldViewName);
    }

    /// <summary>Returns from the menu to the world as the player left it: also above the place at which he looked.</summary>
    public void LeaveMenu()
    {
        var chosen = WorldViewName;
        ChangeView(IsStillAbove ? ViewNames.Main : chosen);
        WorldViewName = chosen;
    }

    public void ShowPreviousView()
    {
        if (PreviousViewName is { } name) ChangeView(name);
    }

    public void ShowPopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsToShow)
    {
        popupStack.Remove(popupWindow);
        popupStack.Add(popupWindow);
        Log.Info($"The player sees {popupWindow.Object.Name}");

        if (CurrentView is { } view)
        {
            popupWindow.popUpCamera = view.viewCamera.Alive();
            if (Covers(popupWindow, view)) view.HideViewFromPopup(parentsToShow);
            popupWindow.popUpCamera?.Object.ActiveSelf = true;
        }
        SettleWorld();
        PopupWindowShown.Raise(popupWindow);
    }

    public void HidePopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsBeingShown)
    {
        var top = popupStack.FindLast(popup => popup == popupWindow || popup.IsAlive);
        if (top != popupWindow && top.Alive() is not null) return;

        popupStack.RemoveAll(popup => popup == popupWindow || !popup.IsAlive);
        ShowNextPopup();
        if (CurrentPopup is null) BringBackView(parentsBeingShown);
        SettleWorld();
        PopupWindowHidden.Raise(popupWindow);
        PreviousPopup = popupWindow;
    }

    /// <summary>Removes a popup without showing what was below, because another popup or view follows.</summary>
    public void ClearPopup(PopupWindow popupWindow)
    {
        popupStack.Remove(popupWindow);
        SettleWorld();
    }

    /// <summary>True if the popup is visible, or hidden by a later one.</summary>
    public bool IsOpen(PopupWindow popupWindow) => popupStack.Contains(popupWindow);

    public override void ClearAllPopups()
    {
        while (CurrentPopup is { } top)
        {
            top.Hide();
            popupStack.Remove(top);
        }
    }

    /// <summary>True if the player was looking at a place from above before he opened a page, and has not moved since.</summary>
    bool IsStillAbove => seenWorld == ViewNames.Main && Game.IsPlayerAtHome && mainViewNavigator is { ShowsAnotherPlace: true };

    /// <summary>Menu pages stay visible below most popups.</summary>
    static bool Covers(PopupWindow popup, UIView view) => view is not MenuView || popup.HideMenuWhenShowing;

    /// <summary>Shows the next popup. One that refuses to show, because it has nothing to show any more, is removed.</summary>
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
