namespace PexloGames;

/// <summary>The page with the open rooms of the player's area and a field to create a new one.</summary>
public sealed partial class ChooseRoomPanel : Component
{
    const string banKey = "RoomNameBan";
    const int longestName = RoomNameUtility.LongestDisplayName;

    public TextInput roomNameInput = null!;
    public Grid roomListGrid = null!;

    /// <summary>A row with two labels and a button in this order: name, number of players, join.</summary>
    public Template roomRowPrefab = null!;

    /// <summary>Shown instead of the rows when there are no rooms.</summary>
    public SceneObject nobody = null!;
    public Sprite windowFill = null!;
    public Sprite windowFrame = null!;
    public Gradient frameColorLerp = null!;

    bool customRoomNameBan;

    static Trans Trans => Objects.First<Trans>()!;

    IReadOnlyList<SceneObject> Rows => roomListGrid.Object.Children;
    IEnumerable<string> ShownNames => Rows.Select(static row => RoomNameUtility.GetDisplayRoomName(row.Name));

    public void UpdateRoomList(IReadOnlyList<NetListing> rooms)
    {
        if (customRoomNameBan) DisableRoomNameInput();
        foreach (var row in Rows.ToArray())
            if (!rooms.Any(room => room.Name == row.Name)) Objects.Destroy(row);
        foreach (var (place, room) in rooms.Index()) ShowRow(room, place);
        nobody.ActiveSelf = rooms.Count == 0;
        roomListGrid.Reposition();
        if (roomNameInput.Value == roomNameInput.hint && ShownNames.Contains(roomNameInput.hint)) SuggestName();
    }

    public Sequence ShowPanel()
    {
        windowFill.alpha = 0;
        ColourFrame(0);
        return Tweens.Sequence()
            .Insert(0.2f, windowFill.FadeTo(1, 1).With(Ease.InOutSine))
            .Insert(0.33f, Tweens.Along(ColourFrame, 1.5f, windowFrame).With(Ease.InOutSine));
    }

    /// <summary>Creates a room. If the name is left empty, the suggested one is taken.</summary>
    [ByName]
    public void CreateRoom()
    {
        string written = roomNameInput.Value.Trim() == "" ? roomNameInput.hint : roomNameInput.Value;
        string name = ProfanityCheck.ReplaceWhitespace(written);
        if (ProfanityCheck.CheckForProfanityHeavy(name) || ProfanityCheck.CheckForProfanityHidden(name)) BanOwnNames();
        else if (ProfanityCheck.CheckForProfanityForgiven(name)) Tell.Player("InfoLabel_SpecialCharacters");
        else if (!Fonts.CanShow(name)) Tell.Player(NameRules.ERROR_LETTERS);
        else if (name.Length > longestName) UIFramework.Instance?.ShowInfo("LETTERS", $"{longestName}", "InfoLabel_NameTooLong");
        else LeaveFor(() => Objects.First<NetConnector>()!.CreateRoom(name));
    }

    public void JoinRoom(NetListing room) => LeaveFor(() => NetConnector.JoinRoom(room));

    public void DisableRoomNameInput() => roomNameInput.Enabled = false;

    protected override void OnCreated()
    {
        SuggestName();
        customRoomNameBan = Preferences.Protected.GetBool(banKey);
        ColourFrame(0);
    }

    /// <summary>Covers the screen and then enters the room. Whoever takes one wants to be with others, whatever he wished before.</summary>
    void LeaveFor(Action enterRoom)
    {
        if (LoadingScreenController.Instance is not { } screen) return;
        if (TransDDOL.Instance is { PlayOfflinePref: true } scenes) scenes.SwitchOfflinePreference();
        screen.AddFadeInCallback(() =>
        {
            enterRoom();
            Trans.HideRoomPanel();
        });
        screen.InitAsZoneLoad();
    }

    /// <summary>A room keeps its row, because the player may be pressing the button while the list changes.</summary>
    void ShowRow(NetListing room, int place)
    {
        var row = Rows.FirstOrDefault(row => row.Name == room.Name) ?? Interface.AddChild(roomListGrid.Object, roomRowPrefab);
        (row.Name, row.SiblingIndex) = (room.Name, place);
        row.Children[0].Get<DynamicLocalizedUILabel>()!.SetText(RoomNameUtility.GetDisplayRoomName(room.Name));
        row.Children[1].Get<DynamicLocalizedUILabel>()!.SetTextFromTerm(
        [
            new TermParameter { name = "Room_PlayerCount", value = room.PlayerCount.ToString() },
            new TermParameter { name = "Room_MaxPlayers", value = room.MaxPlayers.ToString() },
        ], "Room_Players");
        var join = row.Children[2];
        join.ActiveSelf = room.IsOpen && room.PlayerCount < room.MaxPlayers;
        join.Get<Button>()!.Clicks.Set(() => JoinRoom(room));
        Debug.Log($"Showing room: {room.Name}, {room.Properties.GetValueOrDefault(SceneNetProperties.SCENE_KEY)}");
    }

    /// <summary>After an offensive name the player can only use suggested names.</summary>
    void BanOwnNames()
    {
        DisableRoomNameInput();
        SuggestName();
        customRoomNameBan = true;
        Preferences.Protected.SetBool(banKey, true);
        Tell.Player("InfoLabel_Profanity");
    }

    void SuggestName()
    {
        roomNameInput.hint = RoomNameUtility.GetRandomDisplayName(ShownNames);
        roomNameInput.Value = roomNameInput.hint;
    }

    void ColourFrame(float share) => windowFrame.gradientBottom = frameColorLerp.At(share);
}
