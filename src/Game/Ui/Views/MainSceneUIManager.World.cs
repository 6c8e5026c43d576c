namespace PexloGames;

public sealed partial class MainSceneUIManager
{
    /// <summary>
    /// Everybody who has called <see cref="DisableNavigation"/> or hidden the overlays, and not taken it back yet. Destroyed callers
    /// do not count.
    /// </summary>
    readonly List<object> needStillness = [], needClearPicture = [];

    (bool Listens, bool ShowsSigns, bool IsDrawn) world = (true, true, true);

    public override bool HoldsPlayer => !world.Listens;

    public override void DisableNavigation(object? by = null)
    {
        Need(needStillness, by ?? this);
        SettleWorld();
    }

    public override void EnableNavigation(bool includingMainViewNav, object? by = null)
    {
        needStillness.Remove(by ?? this);
        SettleWorld(includingMainViewNav);
    }

    public override void ShowUIOverlayAndText(bool show, object? by = null)
    {
        if (show) needClearPicture.Remove(by ?? this);
        else Need(needClearPicture, by ?? this);
        SettleWorld();
    }

    /// <summary>
    /// Checked every frame, because a caller may be destroyed without taking its request back, and a page hides the world only some
    /// time after it has opened.
    /// </summary>
    protected override void Tick()
    {
        if (WantedWorld != world) SettleWorld();
        WatchPlayer();
    }

    /// <summary>After a popup was closed without showing what was below, the view is missing as well.</summary>
    bool IsWorldCovered => CurrentPopup is not null || CurrentView is MenuView or { Showing: false, IsComing: false };

    (bool Listens, bool ShowsSigns, bool IsDrawn) WantedWorld =>
        (!IsWorldCovered && !IsNeeded(needStillness), !IsWorldCovered && !IsNeeded(needClearPicture), CurrentView is not MenuView { HidesWorld: true });

    void SettleWorld(bool includingMainViewNav = true)
    {
        world = WantedWorld;
        if (world.Listens) LetPlay(includingMainViewNav);
        else HoldStill();

        if (uiOverlayDisplayer is { } signs && signs.showingOverlays != world.ShowsSigns)
        {
            if (world.ShowsSigns) signs.ShowUIOverlays();
            else signs.HideUIOverlays();
        }
        if (world.ShowsSigns) followTextDisplayer?.ShowTextDisplays();
        else followTextDisplayer?.HideTextDisplays();
        if (GameCamera.Instance is { Camera: { } picture }) picture.Enabled = world.IsDrawn;
    }

    void HoldStill()
    {
        bool isMain = CurrentViewName == ViewNames.Main;
        if (isMain && mainViewNavigator is { } navigator)
        {
            navigator.ToggleTouchCam(false);
            navigator.Enabled = false;
        }
        if (GameCamera.Instance is { } eye)
        {
            eye.InteractablesRaycaster.Alive()?.Enabled = false;
            if (!isMain && eye.CameraClickRaycaster.Alive() is { } clicks) clicks.Enabled = false;
            eye.InputDisabled = true;
        }
        JoyPawnCameraController.Instance?.SetEnabled(false);
    }

    void LetPlay(bool includingMainViewNav)
    {
        if (includingMainViewNav && mainViewNavigator is { } navigator)
        {
            navigator.Enabled = true;
            navigator.ToggleTouchCam(true);
        }
        if (GameCamera.Instance is { } eye)
        {
            eye.InteractablesRaycaster.Alive()?.Enabled = !IsShowingView(ViewNames.Capture); // whoever tames has no hand free, also for his mount's wheel
            eye.CameraClickRaycaster.Alive()?.Enabled = true;
            eye.InputDisabled = false;
        }
        JoyPawnCameraController.Instance?.SetEnabled(true);
    }

    static void Need(List<object> what, object who)
    {
        if (!what.Contains(who)) what.Add(who);
    }

    static bool IsNeeded(List<object> what)
    {
        what.RemoveAll(static who => who is Component { IsAlive: false });
        return what.Count > 0;
    }
}
