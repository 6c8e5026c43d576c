/*
 * Passes the switches on to MenuSwitches and then redraws them from the state found there, so the
 * window keeps no copy of the settings. ShowChildren activates the window, refreshes the switches
 * and the room texts and opens a tab, and HideChildren hides the tabs again. MenuShown and
 * MenuHidden are raised at the end of these two. A tab that is switched to while the window is
 * hidden is remembered for the next opening.
 */
namespace PexloGames;

/// <summary>The settings as a popup with simple switches.</summary>
public sealed class OldMenuUI : PopupWindow
{
    public TabUI menuTabs = null!;
    public PopupWindow? socialMediaLinksPopup;
    public LabelSwitcher onlineOfflineLabel = null!, soundOnOffLabel = null!, musicOnOffLabel = null!, letterboxOnOffLabel = null!;

    /// <summary>The knobs of the switches, which move when they are on.</summary>
    public Sprite soundTogglePip = null!, musicTogglePip = null!, letterboxTogglePip = null!;
    public DynamicLocalizedUILabel roomNameLabel = null!, playerCountLabel = null!, onlineOfflineStateLabel = null!;
    public SceneObject? rateButton;
    public PlayerRoomActivityMonitor? playerRoomActivityMonitor;
    public Widget windowBase = null!;

    bool hasBeenShown;
    /// <summary>
    /// The tab for the next opening, never below 0.
    /// </summary>
    int tabToShow;

    public Signal MenuShown { get; } = new();
    public Signal MenuHidden { get; } = new();

    [ByName] public void UpdateRoomInfo() => MenuSwitches.ShowRoom(roomNameLabel, playerCountLabel, onlineOfflineStateLabel);
    [ByName] public void RateUs() => RateUsPanel.OpenRateLink();
    [ByName] public void FreePrize() => MenuSwitches.ShowFreePrize(socialMediaLinksPopup);
    [ByName] public void ChangeRoom() => MenuSwitches.ChangeRoom();
    [ByName] public void HideSocialMediaLinks() => socialMediaLinksPopup.Alive()?.Hide();
    [ByName] public void CloseSocialMediaLinks() => socialMediaLinksPopup.Alive()?.Hide();

    [ByName]
    public void SwitchOfflinePref()
    {
        MenuSwitches.SwitchOfflinePreference();
        ShowSwitches();
    }

    [ByName]
    public void SoundSwitch()
    {
        MenuSwitches.SwitchSound();
        ShowSwitches();
    }

    [ByName]
    public void MusicSwitch()
    {
        MenuSwitches.SwitchMusic();
        ShowSwitches();
    }

    [ByName]
    public void SwitchViewportAdjustment()
    {
        MenuSwitches.SwitchLetterbox();
        ShowSwitches();
    }

    /// <summary>Shows the whole window at once.</summary>
    protected override void ShowChildren(IReadOnlyList<SceneObject>? ignoreTransforms)
    {
        windowBase.Object.ActiveSelf = true;
        // Decided once, at the first showing: the switch goes away if there is no letterbox, or if
        // its anchors are unadjusted and the safe area isn't turned off.
        if (!hasBeenShown && !MenuSwitches.NeedsLetterbox) letterboxOnOffLabel.Object.ActiveSelf = letterboxTogglePip.Object.ActiveSelf = false;
        hasBeenShown = true;
        ShowSwitches();
        UpdateRoomInfo();
        rateButton.Alive()?.ActiveSelf = MenuSwitches.MayRate;
        menuTabs.Show(true);
        menuTabs.ShowTab(tabToShow);
        // Reset after use, so the next opening starts at tab 0 unless RememberTab notes another
        // one before it.
        tabToShow = 0;
        MenuShown.Raise();
    }

    protected override void HideChildren()
    {
        Debug.Log("SETTINGS WINDOW - HIDE CHILDREN", this);
        base.HideChildren();
        menuTabs.HideNoDelay();
        MenuHidden.Raise();
    }

    protected override void OnCreated()
    {
        // Puts the stored mutes into the music and sound controllers, which is where ShowSwitches
        // reads them.
        MenuSwitches.ApplyStoredMutes();
        Hear(menuTabs.TabSwitched, RememberTab);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UpdateRoomInfo();
        // A new player count and a new room both redraw the same three labels, so these stay
        // current between showings.
        Hear(playerRoomActivityMonitor.Alive()?.RoomCountChanged, UpdateRoomInfo);
        Hear(playerRoomActivityMonitor.Alive()?.RoomChanged, UpdateRoomInfo);
    }

    /// <summary>
    /// Redraws all switches, whichever one was pressed. The letterbox switch keeps its look while
    /// there is no letterbox.
    /// </summary>
    void ShowSwitches()
    {
        Show(soundOnOffLabel, soundTogglePip, MenuSwitches.IsSoundOn);
        Show(musicOnOffLabel, musicTogglePip, MenuSwitches.IsMusicOn);
        if (MenuSwitches.Letterbox is { } letterbox) Show(letterboxOnOffLabel, letterboxTogglePip, letterbox.AreAnchorsAdjusted);
        // Follows the player's preference, not Net.OfflineMode. Without a TransDDOL it counts as
        // online.
        onlineOfflineLabel.SwitchLabel(TransDDOL.Instance is not { PlayOfflinePref: true });
    }

    static void Show(LabelSwitcher label, Sprite pip, bool isOn)
    {
        label.SwitchLabel(isOn);
        pip.mirrored = isOn;
    }

    void RememberTab(int previous, int next)
    {
        // A switch made while the window shows is not remembered. A negative index becomes 0.
        if (!Showing) tabToShow = Math.Max(0, next);
    }
}
