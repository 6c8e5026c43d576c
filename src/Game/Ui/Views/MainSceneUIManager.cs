namespace PexloGames;

/// <summary>
/// Knows which view the player sees and which popups lie over it, and switches between them. While a menu or a popup covers the
/// world, the world hears no input and shows no overlays.
/// </summary>
[Order(Created = -60)]
public sealed class MainSceneUIManager : Component
{
    static readonly PerGame<MainSceneUIManager?> instance = new(() => null);

    /// <summary>Full-screen widgets hold on to it.</summary>
    public SceneObject uIRoot = null!;
    public UIViewLookup views = [];

    readonly List<PopupWindow> popupStack = [];
    bool isWorldStillOff; // a popup was cleared and has brought nothing back
    bool isMenuComing;

    /// <summary>The view before and the one from now on.</summary>
    public event Action<ViewNames?, ViewNames?>? OnViewChanged;
    public event Action<PopupWindow>? PopupWindowShown, PopupWindowHidden;

    public static MainSceneUIManager? Instance => instance.Value.Alive();

    public UIView? CurrentView { get => field.Alive(); private set; }
    public ViewNames? CurrentViewName { get; private set; }
    public ViewNames? PreviousViewName { get; private set; }
    public UIView? PreviousView => PreviousViewName is { } name ? GetView(name) : null;

    /// <summary>The popup that lies on top, if there is one.</summary>
    public PopupWindow? CurrentPopup { get => field.Alive(); private set; }

    /// <summary>The one that was hidden last.</summary>
    public PopupWindow? PreviousPopup { get => field.Alive(); private set; }

    public bool HasPopupWindowWaiting => popupStack.Count > 0;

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
        isMenuComing = newView is MenuView;
        oldView.Alive()?.HideView(newView, otherParentsToIgnore);
        isMenuComing = false;
        if (CurrentPopup is null)
        {
            if (isWorldStillOff) FreeWorld();
            newView.ShowView(oldView);
        }
        OnViewChanged?.Invoke(PreviousViewName, CurrentViewName);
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
        if (view.viewCamera.Alive() is { } camera) camera.Object.ActiveSelf = true;
    }

    public void ShowPopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsToShow)
    {
        CurrentPopup = popupWindow;
        isWorldStillOff = false;
        if (popupStack.LastOrDefault() != popupWindow) popupStack.Add(popupWindow);

        if (CurrentView is { } view)
        {
            popupWindow.popUpCamera = view.viewCamera.Alive();
            if (Covers(popupWindow, view)) view.HideViewFromPopup(parentsToShow);
            if (popupWindow.popUpCamera is { } camera) camera.Object.ActiveSelf = true;
        }
        DisableNavigation();
        ShowUIOverlayAndText(false);
        PopupWindowShown?.Invoke(popupWindow);
    }

    public void HidePopupWindow(PopupWindow popupWindow, IReadOnlyList<UIParent> parentsBeingShown)
    {
        if (popupStack.Count > 0 && popupStack[^1] != popupWindow) return;

        if (popupStack.Count > 0) popupStack.RemoveAt(popupStack.Count - 1);
        DropDestroyed();
        if (popupStack.Count > 0) popupStack[^1].Show();
        else BringBackWorld(popupWindow, parentsBeingShown);

        PopupWindowHidden?.Invoke(popupWindow);
        PreviousPopup = popupWindow;
    }

    /// <summary>Takes the popup off the top and brings nothing back: another popup or view follows.</summary>
    public void ClearPopup(PopupWindow popupWindow)
    {
        if (popupStack.LastOrDefault() != popupWindow) return;

        popupStack.RemoveAt(popupStack.Count - 1);
        CurrentPopup = null;
        isWorldStillOff = true;
    }

    public void ClearAllPopups()
    {
        while (popupStack.Count > 0)
        {
            if (popupStack[^1].Alive() is { Showing: true } top) top.Hide();
            else popupStack.RemoveAt(popupStack.Count - 1);
        }
    }

    /// <summary>The world no longer hears taps and drags, and the player's character stands still.</summary>
    public void DisableNavigation()
    {
        bool isMain = CurrentViewName == ViewNames.Main;
        if (isMain && mainViewNavigator is { } navigator)
        {
            navigator.ToggleTouchCam(false);
            navigator.Enabled = false;
        }
        if (GameCamera.Instance is { } eye)
        {
            if (eye.InteractablesRaycaster.Alive() is { } interactables) interactables.Enabled = false;
            if (!isMain && eye.CameraClickRaycaster.Alive() is { } clicks) clicks.Enabled = false;
            eye.InputDisabled = true;
        }
        JoyPawnCameraController.Instance?.SetEnabled(false);
    }

    /// <summary>Nothing happens while a menu or a popup still covers the world.</summary>
    public void EnableNavigation(bool includingMainViewNav)
    {
        if (IsWorldCovered) return;

        if (includingMainViewNav && mainViewNavigator is { } navigator)
        {
            navigator.Enabled = true;
            navigator.ToggleTouchCam(true);
        }
        if (GameCamera.Instance is { } eye)
        {
            if (eye.InteractablesRaycaster.Alive() is { } interactables) interactables.Enabled = true;
            if (eye.CameraClickRaycaster.Alive() is { } clicks) clicks.Enabled = true;
            eye.InputDisabled = false;
        }
        JoyPawnCameraController.Instance?.SetEnabled(true);
    }

    /// <summary>What follows things of the world. It stays hidden while a menu or a popup covers the world.</summary>
    public void ShowUIOverlayAndText(bool show)
    {
        if (!show)
        {
            uiOverlayDisplayer?.HideUIOverlays();
            followTextDisplayer?.HideTextDisplays();
        }
        else if (!IsWorldCovered)
        {
            uiOverlayDisplayer?.ShowUIOverlays();
            followTextDisplayer?.ShowTextDisplays();
        }
    }

    public void DisableViewNavigationAndOverlayUI()
    {
        DisableNavigation();
        ShowUIOverlayAndText(false);
    }

    public void EnableViewNavigationAndOverlayUI()
    {
        EnableNavigation(true);
        ShowUIOverlayAndText(true);
    }

    protected override void OnCreated() => instance.Value = this;

    bool IsWorldCovered => CurrentPopup is not null || isMenuComing || CurrentView is MenuView { Showing: true };

    /// <summary>Menus stay visible below most popups.</summary>
    static bool Covers(PopupWindow popup, UIView view) => view is not MenuView || popup.HideMenuWhenShowing;

    void BringBackWorld(PopupWindow closed, IReadOnlyList<UIParent> parentsBeingShown)
    {
        CurrentPopup = null;
        if (CurrentView is not { } view) FreeWorld();
        else if (Covers(closed, view) || !view.Showing)
        {
            FreeWorld();
            view.ShowViewFromPopup(parentsBeingShown);
        }
        else foreach (var group in parentsBeingShown)
            if (group.IsAlive && !view.uiParents.Contains(group)) group.Hide();
        foreach (var any in views.Values) any.Alive()?.SetCameraState();
        SoundManager.Instance?.PlayBackButton();
    }

    void FreeWorld()
    {
        isWorldStillOff = false;
        EnableViewNavigationAndOverlayUI();
    }

    void DropDestroyed()
    {
        while (popupStack.Count > 0 && !popupStack[^1].IsAlive) popupStack.RemoveAt(popupStack.Count - 1);
    }

    static void CloseMap()
    {
        if (Objects.First<MapUpdater>() is not { showing: true } map || !map.DoesSceneHasMap(Scenes.Active.Name)) return;

        map.showing = false;
        map.PerformAnimation(false);
    }
}
