namespace PexloGames;

public sealed partial class MainSceneUIManager
{
    /// <summary>Who needs the player to stand still, and who a picture without signs: a film, a capture, his own work. Whoever has gone needs nothing.</summary>
    readonly List<object> needStillness = [], needClearPicture = [];

    (bool Listens, bool ShowsSigns, bool IsDrawn) world = (true, true, true);

    /// <summary>The world no longer hears taps and drags, and the player's character stands still, until the same one enables it.</summary>
    public void DisableNavigation(object? by = null)
    {
        Need(needStillness, by ?? this);
        SettleWorld();
    }

    /// <summary>Others may still need it, and a menu or a popup may cover the world.</summary>
    public void EnableNavigation(bool includingMainViewNav, object? by = null)
    {
        needStillness.Remove(by ?? this);
        SettleWorld(includingMainViewNav);
    }

    /// <summary>Shows or hides the signs that follow things of the world.</summary>
    public void ShowUIOverlayAndText(bool show, object? by = null)
    {
        if (show) needClearPicture.Remove(by ?? this);
        else Need(needClearPicture, by ?? this);
        SettleWorld();
    }

    public void DisableViewNavigationAndOverlayUI(object? by = null)
    {
        DisableNavigation(by);
        ShowUIOverlayAndText(false, by);
    }

    public void EnableViewNavigationAndOverlayUI(object? by = null)
    {
        EnableNavigation(true, by);
        ShowUIOverlayAndText(true, by);
    }

    /// <summary>Whoever needed it may have gone without a word, and a page covers the picture a little after it has come.</summary>
    protected override void Tick()
    {
        if (WantedWorld != world) SettleWorld();
    }

    /// <summary>No page, window or film has taken its place. He may look at it from above.</summary>
    public static bool IsWorldInSight => Instance is null or { CurrentPopup: null, CurrentViewName: ViewNames.Follow or ViewNames.Main };

    /// <summary>He stands in the world and sees it: he does not travel either. People talk to him only then.</summary>
    public static bool IsPlayerInWorld =>
        Instance is { CurrentPopup: null, CurrentViewName: ViewNames.Follow } && !SceneLoader.loadingScene && LoadingScreenController.Instance is not { IsShowing: true };

    /// <summary>He is in the world, and nobody, enemies included, asks for his attention. Whatever opens by itself asks this first.</summary>
    public static bool IsPlayerFree => IsPlayerInWorld
        && !DialogueManager.IsAnybodyTalking && UIFramework.Instance is { IsShowingInfo: false } && Game.LocalRider is not { CurrentBattleEntity.InCombat: true };

    /// <summary>After a popup that has brought nothing back, the view is missing too.</summary>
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
            eye.InteractablesRaycaster.Alive()?.Enabled = true;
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
