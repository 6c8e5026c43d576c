/*
 * Shows the settings page and keeps its switches and room labels in step with MenuSwitches, which
 * holds the state and carries out the changes. OnCreated applies the stored mutes and starts
 * listening for tab changes; OnStarted connects the room monitor and the two toggles. Each
 * ShowChildren reads everything afresh before it raises MenuShown, so the page keeps no copy of
 * the sound or room state. Only tabToShow lasts from one opening to the next.
 */
namespace PexloGames;

/// <summary>The settings page, with tabs for sound, rooms and more.</summary>
public sealed partial class MenuUI : UIParent
{
    public TabUI menuTabs = null!;
    public DynamicLocalizedUILabel roomNameLabel = null!, playerCountLabel = null!, onlineOfflineStateLabel = null!;
    public SceneObject? rateButton;

    /// <summary>On the button that goes online or offline.</summary>
    public Label? otherWayLabel;
    public CustomToggle musicToggle = null!, soundToggle = null!;
    public PopupWindow? socialMediaLinksPopup;
    public PlayerRoomActivityMonitor? playerRoomActivityMonitor;

    /// <summary>
    /// Index for the next ShowChildren, never negative; 0 unless RememberTab stored another one.
    /// </summary>
    int tabToShow;

    public Signal MenuShown { get; } = new();
    public Signal MenuHidden { get; } = new();

    [ByName]
    public void UpdateRoomInfo()
    {
        MenuSwitches.ShowRoom(roomNameLabel, playerCountLabel, onlineOfflineStateLabel);
        otherWayLabel.Alive()?.text = Terms.Say(MenuSwitches.OtherWay);
    }

    [ByName] public void RateUs() => RateUsPanel.OpenRateLink();
    [ByName] public void FreePrize() => MenuSwitches.ShowFreePrize(socialMediaLinksPopup);
    [ByName] public void ChangeRoom() => MenuSwitches.ChangeRoom();
    [ByName] public void SwitchOfflinePref() => MenuSwitches.SwitchOfflinePreference();

    [ByName]
    public void SoundSwitch()
    {
        MenuSwitches.SwitchSound();
        // Reads the state back after the switch instead of flipping the toggle, so the two cannot
        // drift apart.
        soundToggle.SetToggle(MenuSwitches.IsSoundOn);
    }

    [ByName]
    public void MusicSwitch()
    {
        MenuSwitches.SwitchMusic();
        musicToggle.SetToggle(MenuSwitches.IsMusicOn);
    }

    public override void ShowChildren()
    {
        ShowSwitches();
        UpdateRoomInfo();
        rateButton.Alive()?.ActiveSelf = MenuSwitches.MayRate;
        menuTabs.Show(true);
        menuTabs.ShowTab(tabToShow);
        // Cleared only after use, so a remembered tab counts once: with 2 stored, this opening
        // shows tab 2 and the next one tab 0.
        tabToShow = 0;
        MenuShown.Raise();
        base.ShowChildren();
    }

    public override void HideChildren()
    {
        Debug.Log("SETTINGS WINDOW - HIDE CHILDREN", this);
        base.HideChildren();
        menuTabs.HideNoDelay();
        MenuHidden.Raise();
    }

    protected override void OnCreated()
    {
        MenuSwitches.ApplyStoredMutes();
        ShowSwitches();
        Hear(menuTabs.TabSwitched, RememberTab);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UpdateRoomInfo();
        Hear(playerRoomActivityMonitor.Alive()?.RoomCountChanged, UpdateRoomInfo);
        Hear(playerRoomActivityMonitor.Alive()?.RoomChanged, UpdateRoomInfo);
        Hear(musicToggle.OnClicked, MusicSwitch);
        Hear(soundToggle.OnClicked, SoundSwitch);
    }

    void ShowSwitches()
    {
        musicToggle.SetToggle(MenuSwitches.IsMusicOn);
        soundToggle.SetToggle(MenuSwitches.IsSoundOn);
    }

    /// <summary>Remembers a tab that was selected while the page was closed, and opens it next time.</summary>
    void RememberTab(int previous, int next)
    {
        // Switches made while the page is showing are not kept. A negative index becomes 0, so -1
        // opens the first tab.
        if (!Showing) tabToShow = Math.Max(0, next);
    }
}
