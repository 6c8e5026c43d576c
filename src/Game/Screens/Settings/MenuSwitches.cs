namespace PexloGames;

/// <summary>The actions that both settings pages share. Every change is saved at once.</summary>
static partial class MenuSwitches
{
    public const string MUTE_MUSIC_KEY = "MUSIC_IS_MUTED", MUTE_SOUND_KEY = "SOUND_IS_MUTED";

    public static bool IsMusicOn => MusicController.Instance is not { Muted: true };
    public static bool IsSoundOn => SoundManager.Instance is not { SfxMuted: true };

    /// <summary>False while the player still is in the riding tutorial.</summary>
    public static bool IsAllowedOnline => PreferencesUtility.ModeKeyMatches(PreferencesUtility.PrefMode.Game);

    public static bool MayRate => !Preferences.Protected.GetBool(Chat.IsBannedKey);

    public static void ApplyStoredMutes()
    {
        MusicController.Instance?.SetMute(Preferences.Plain.GetBool(MUTE_MUSIC_KEY));
        SoundManager.Instance?.SetMuteSFX(Preferences.Plain.GetBool(MUTE_SOUND_KEY));
    }

    public static void SwitchMusic()
    {
        if (MusicController.Instance is not { } music) return;

        music.SetMute(!music.Muted);
        Preferences.Plain.SetBool(MUTE_MUSIC_KEY, music.Muted);
        SoundManager.Instance?.SetMuteMusic(music.Muted); // it keeps the setting too
    }

    public static void SwitchSound()
    {
        if (SoundManager.Instance is not { } sounds) return;

        sounds.SwitchSfxMuted();
        Preferences.Plain.SetBool(MUTE_SOUND_KEY, sounds.SfxMuted);
    }

    /// <summary>What <see cref="SwitchOfflinePreference"/> will do.</summary>
    public static string OtherWay => Net.OfflineMode ? "Go online" : "Play alone";

    /// <summary>
    /// Turns offline mode on and off, and then tells what came of it. A player who is offline because of a lost connection reconnects.
    /// </summary>
    public static void SwitchOfflinePreference()
    {
        if (TransDDOL.Instance is not { } scenes || !MayMeetOthers()) return;

        EnvironmentSceneChanger.NewSceneLoaded.Remove(TellWay);
        EnvironmentSceneChanger.NewSceneLoaded.Add(TellWay);
        bool wantsToBeAlone = !Net.OfflineMode; // that is what the button said, whatever he had chosen before
        if (scenes.PlayOfflinePref != wantsToBeAlone) scenes.SwitchOfflinePreference();
        if (scenes.PlayOfflinePref) scenes.LoadMainSceneOffline();
        else scenes.LoadMainScene();
    }

    /// <summary>Why the player meets nobody, and what he can do. Only true while he is offline.</summary>
    public static string WhyAlone => !IsAllowedOnline ? "InfoLabel_AloneAtFirst"
        : TransDDOL.Instance is { PlayOfflinePref: true } ? "You're offline, so you won't meet anybody. You can go online in the settings."
        : Objects.First<InactivityTimer>() is { isInactive: true } ? "You were away. Move, and you're back with the others."
        : "The others can't be reached at the moment. You can try again in the settings.";

    static void TellWay(SceneReference home)
    {
        EnvironmentSceneChanger.NewSceneLoaded.Remove(TellWay);
        if (!Net.OfflineMode) Tell.News("YOU ARE ONLINE", static () => !Net.OfflineMode);
        else if (TransDDOL.Instance is { PlayOfflinePref: true }) Tell.News("YOU ARE OFFLINE", static () => Net.OfflineMode);
        else DisconnectHandler.instance?.BeginAlone();
    }

    /// <summary>Without an answer there were no rooms to choose from, and he is where he was.</summary>
    static void TellIfNobodyAnswered(SceneReference here)
    {
        EnvironmentSceneChanger.NewSceneLoaded.Remove(TellIfNobodyAnswered);
        if (Net.OfflineMode && TransDDOL.Instance is { OfflineScene: false }) DisconnectHandler.instance?.BeginAlone();
    }

    /// <summary>False, with a message, while the player may not go online yet.</summary>
    public static bool MayMeetOthers()
    {
        if (IsAllowedOnline) return true;

        Tell.Player("InfoLabel_AloneAtFirst");
        return false;
    }

    /// <summary>Opens the list of rooms for the current area.</summary>
    public static void ChangeRoom()
    {
        if (EnvironmentSceneChanger.instance is not { } changer || LoadingScreenController.Instance is not { } loading || !MayMeetOthers()) return;

        EnvironmentSceneChanger.NewSceneLoaded.Remove(TellIfNobodyAnswered);
        EnvironmentSceneChanger.NewSceneLoaded.Add(TellIfNobodyAnswered);
        var here = changer.CurrentRoomScene;
        loading.AddFadeInCallback(() => TransDDOL.Instance?.ChooseRoomForScene(here));
        loading.InitAsLobbyLoad();
    }

    /// <summary>Opens the links to social networks that give a reward. They are not available to players under 13.</summary>
    public static void ShowFreePrize(PopupWindow? socialMediaLinksPopup)
    {
        if (!PlayerAge.IsOver13)
        {
            Tell.Player("InfoLabel_NotAvailableForUnder13");
            return;
        }
        SoundManager.Instance?.PlayForwardButton();
        socialMediaLinksPopup.Alive()?.Show();
    }

    public static void ShowRoom(DynamicLocalizedUILabel roomName, DynamicLocalizedUILabel playerCount, DynamicLocalizedUILabel state)
    {
        if (Net.OfflineMode)
        {
            roomName.SetText("");
            ShowPlayers(playerCount, 1, 1);
            state.SetTextFromTerm("YOU ARE OFFLINE");
        }
        else if (Net.Room is { } room)
        {
            roomName.SetText(RoomNameUtility.GetSeenRoomName(room.Name));
            ShowPlayers(playerCount, room.Players.Count, room.MaxPlayers);
            state.SetTextFromTerm("YOU ARE ONLINE");
        }
    }

    static void ShowPlayers(DynamicLocalizedUILabel label, int players, int most) => label.SetTextFromTerm(
    [
        new TermParameter { name = "Room_PlayerCount", value = players.ToString() },
        new TermParameter { name = "Room_MaxPlayers", value = most.ToString() },
    ], "Room_Players");
}
