namespace PexloGames;

/// <summary>The settings page, with tabs for sound, rooms and more.</summary>
public sealed class MenuUI : UIParent
{
    public TabUI menuTabs = null!;
    public DynamicLocalizedUILabel roomNameLabel = null!, playerCountLabel = null!, onlineOfflineStateLabel = null!;
    public SceneObject? rateButton;

    /// <summary>On the button that goes online or offline.</summary>
    public Label? otherWayLabel;
    public CustomToggle musicToggle = null!, soundToggle = null!, letterBoxToggle = null!;
    public PopupWindow? socialMediaLinksPopup;
    public PlayerRoomActivityMonitor? playerRoomActivityMonitor;

    bool hasBeenShown;
    int tabToShow;

    public event Action? MenuShown, MenuHidden;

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
        soundToggle.SetToggle(MenuSwitches.IsSoundOn);
    }

    [ByName]
    public void MusicSwitch()
    {
        MenuSwitches.SwitchMusic();
        musicToggle.SetToggle(MenuSwitches.IsMusicOn);
    }

    [ByName]
    public void SwitchViewportAdjustment()
    {
        MenuSwitches.SwitchLetterbox();
        ShowLetterbox();
    }

    public override void ShowChildren()
    {
        if (!hasBeenShown && !MenuSwitches.NeedsLetterbox) letterBoxToggle.Object.ActiveSelf = false;
        hasBeenShown = true;
        ShowSwitches();
        UpdateRoomInfo();
        rateButton.Alive()?.ActiveSelf = MenuSwitches.MayRate;
        menuTabs.Show(true);
        menuTabs.ShowTab(tabToShow);
        tabToShow = 0;
        MenuShown?.Invoke();
        base.ShowChildren();
    }

    public override void HideChildren()
    {
        Debug.Log("SETTINGS WINDOW - HIDE CHILDREN", this);
        base.HideChildren();
        menuTabs.HideNoDelay();
        MenuHidden?.Invoke();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        MenuSwitches.ApplyStoredMutes();
        ShowSwitches();
        menuTabs.TabSwitched += RememberTab;
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        UpdateRoomInfo();
        playerRoomActivityMonitor.Alive()?.Follow(UpdateRoomInfo);
        musicToggle.OnClicked += MusicSwitch;
        soundToggle.OnClicked += SoundSwitch;
        letterBoxToggle.OnClicked += SwitchViewportAdjustment;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        playerRoomActivityMonitor.Alive()?.Forget(UpdateRoomInfo);
    }

    void ShowSwitches()
    {
        musicToggle.SetToggle(MenuSwitches.IsMusicOn);
        soundToggle.SetToggle(MenuSwitches.IsSoundOn);
        ShowLetterbox();
    }

    void ShowLetterbox()
    {
        if (MenuSwitches.Letterbox is { } letterbox) letterBoxToggle.SetToggle(letterbox.AreAnchorsAdjusted);
    }

    /// <summary>Remembers a tab that was selected while the page was closed, and opens it next time.</summary>
    void RememberTab(int previous, int next)
    {
        if (!Showing) tabToShow = Math.Max(0, next);
    }
}
