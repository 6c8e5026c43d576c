namespace PexloGames.Tests;

/// <summary>Somebody wants to do harm, and the others still find rooms, places and each other.</summary>
public class SiegeTests
{
    static Guest NewGuestInLobby(Party party, string name, string origin = "")
    {
        var guest = party.NewGuest(name, origin);
        guest.Client.Connect("2.00");
        party.RunUntil(() => guest.Client.InLobby);
        return guest;
    }

    [Fact]
    public void Who_looks_for_a_room_without_end_keeps_nobody_waiting_and_those_who_start_together_meet()
    {
        using var party = new Party();
        foreach (string name in new[] { "Divider", "Parter" }) // their rooms have a place for one more only
            NewGuestInLobby(party, name).Client.CreateRoom(name, new RoomOptions { MaxPlayers = 2, Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] });
        var (idler, ann, ben) = (NewGuestInLobby(party, "Idler"), NewGuestInLobby(party, "Ann"), NewGuestInLobby(party, "Ben"));
        idler.Client.JoinRandomRoom(Guest.Scene("Base"), 12);
        party.Frames(2);
        (ann.Line!.Delay, ben.Line!.Delay) = (0.1, 0.2);
        ann.JoinOrCreate("Base");
        ben.JoinOrCreate("Base");
        party.RunUntil(() => ann.Client.InRoom && ben.Client.InRoom, 1);
        Assert.Equal(("Ann's Base", "Ann's Base"), (ann.Client.Room!.Name, ben.Client.Room!.Name));

        ben.Client.LeaveRoom();
        party.RunUntil(() => ben.Client.InLobby);
        ben.Client.CreateRoom("Ben's own", new RoomOptions { Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] });
        party.RunUntil(() => ben.Client.InRoom);
        Assert.Equal("Ben's own", ben.Client.Room!.Name);
    }

    [Theory]
    [InlineData(3, 100)]
    [InlineData(100, 3)]
    public void Who_leaves_rooms_behind_takes_them_from_nobody(int mostRooms, int mostFromOnePlace)
    {
        using var party = new Party(new ServiceSettings { MostRooms = mostRooms, MostRoomsFromOnePlace = mostFromOnePlace });
        var ann = party.NewGuestInRoom("Ann", "Snow", "home");
        ann.Line!.IsPulled = true;
        party.Run(10);
        for (int i = 0; i < 5; i++)
        {
            var hoarder = party.NewGuestInRoom($"Hoarder {i}", $"Scene {i}", "elsewhere");
            hoarder.Client.LeaveRoom(inactive: true);
            party.Run(0.1);
        }
        Assert.Equal("Base", party.NewGuestInRoom("Ben", "Base", "Ben's").Client.Room!.Properties["s"]);
        Assert.InRange(NewGuestInLobby(party, "Cat").Client.Listings.Count, 3, 5);

        ann.Line.IsPulled = false;
        ann.Client.ReconnectAndRejoin();
        party.RunUntil(() => ann.Client.InRoom);
        Assert.Equal("Ann's Snow", ann.Client.Room!.Name);
    }

    [Fact]
    public void An_address_has_as_many_players_as_it_may_and_who_was_lost_is_one_of_them()
    {
        using var party = new Party(new ServiceSettings { MostPlayersFromOnePlace = 3, MostPlayers = 4 });
        Guest[] school = [.. new[] { "Ann", "Ben", "Cat" }.Select(name => party.NewGuestInRoom(name, origin: "school"))];
        foreach (var pupil in school) pupil.Line!.IsPulled = true;
        party.Run(10);
        party.NewGuestInRoom("Dan", origin: "home");
        foreach (var pupil in school)
        {
            pupil.Line!.IsPulled = false;
            pupil.Client.ReconnectAndRejoin();
        }
        party.RunUntil(() => school.All(pupil => pupil.Client.Room?.Players.Count == 4));

        var eve = party.NewGuest("Eve", "school");
        eve.Client.Connect("2.00");
        party.RunUntil(() => eve.Told.Contains("failed UserLimit"));
        school[0].Client.LeaveRoom(inactive: true);
        party.Run(0.1);
        school[0].Client.Disconnect();
        party.Run(0.1);
        NewGuestInLobby(party, "Eve", "school");
    }

    [Fact]
    public void Several_addresses_together_keep_nobody_out()
    {
        using var party = new Party(new ServiceSettings { MostPlayers = 8, MostRooms = 8, MostPlayersFromOnePlace = 4, MostRoomsFromOnePlace = 4 });
        for (int i = 0; i < 8; i++) party.NewGuestInRoom($"Raider {i}", $"Scene {i}", $"elsewhere {i / 4}");
        foreach (string name in new[] { "Ann", "Ben" }) Assert.Equal("Ann's Base", party.NewGuestInRoom(name, origin: "home").Client.Room!.Name);

        // With two from each of them, nobody has to go for a third.
        party.NewGuestInRoom("Cat", origin: "Cat's");
        party.NewGuestInRoom("Dan", origin: "Dan's");
        var eve = party.NewGuest("Eve", "home");
        eve.Client.Connect("2.00");
        party.RunUntil(() => eve.Told.Contains("failed UserLimit"));
    }

    [Fact]
    public void Rooms_with_much_to_say_burden_nobody_who_reads_the_list()
    {
        using var party = new Party();
        var boaster = NewGuestInLobby(party, "Boaster");
        boaster.Client.CreateRoom("Boaster's", new RoomOptions { Properties = new Dictionary<string, object?> { ["s"] = new string('x', 1500) }, ListedKeys = ["s"] });
        party.RunUntil(() => boaster.Client.InRoom);
        Assert.Empty(Assert.Single(NewGuestInLobby(party, "Ann").Client.Listings).Properties);
    }

    /// <summary>He takes them along into the next room, and would have no team there.</summary>
    [Fact]
    public void A_master_cannot_fill_another_players_properties()
    {
        using var party = new Party();
        var (raider, ann) = (party.NewGuestInRoom("Raider"), party.NewGuestInRoom("Ann"));
        for (int i = 0; i < 100; i++)
        {
            raider.Client.Room!.Players[1].Properties.Set($"{i}", new string('x', i % 2 * 100));
            party.Frames();
        }
        party.Run(1);
        ann.Client.LocalPlayer.Properties.Set("Rank", 3);
        party.Run(1);
        raider.Client.Room!.Players[1].Properties.Set("Rank", 4);
        party.Run(1);
        Assert.Equal(4, ann.Client.LocalPlayer.Properties.Get("Rank", 0));
        ann.Client.LocalPlayer.Properties.Set("score", new string('x', 900));
        party.Run(1);
        Assert.Equal(900, raider.Client.Room!.Players[1].Properties.Get("score", "").Length);
    }

    /// <summary>Each new name costs the others' games time.</summary>
    [Fact]
    public void Who_changes_his_name_all_the_time_is_heard_now_and_then()
    {
        using var party = new Party();
        var (raider, ann) = (party.NewGuestInRoom("Raider"), party.NewGuestInRoom("Ann"));
        var names = new HashSet<string>();
        for (int i = 0; i < 600; i++)
        {
            raider.Client.PlayerName = $"Name {i}";
            party.Frames();
            names.Add(ann.Client.Room!.Players[0].Name);
        }
        Assert.InRange(names.Count, 5, 35);
    }

    /// <summary>He has a thousand lines and says nothing on any of them.</summary>
    [Fact]
    public void Who_does_not_say_who_he_is_takes_no_place_of_a_player()
    {
        using var party = new Party(new ServiceSettings { MostPlayers = 2, MostStrangers = 10 });
        var silent = Enumerable.Range(0, 1000).Select(_ => new Silent(party.NewLine("elsewhere"))).ToList();
        foreach (var one in silent) one.Link.Poll();
        party.Frames();
        Assert.Equal("Ann's Base", party.NewGuestInRoom("Ann", origin: "home").Client.Room!.Name);
        foreach (var one in silent) one.Link.Poll();
        Assert.Equal(9, silent.Count(one => !one.IsClosed)); // Ann needed a place for a moment
        party.Run(new ServiceSettings().SecondsToGreet + 1);
        foreach (var one in silent) one.Link.Poll();
        Assert.All(silent, one => Assert.True(one.IsClosed));
    }

    sealed class Silent : ILinkOwner
    {
        public Silent(ILine line) => Link = line.Open(this);

        public Link Link { get; }
        public bool IsClosed { get; private set; }

        public void Opened() { }
        public void Received(ReadOnlySpan<byte> packet) { }
        public void Closed(LostCause cause) => IsClosed = true;
    }

    [Fact]
    public void Nobody_fills_the_log_and_it_says_what_is_missing()
    {
        using var party = new Party(new ServiceSettings { MegabytesOfLogPerDay = 1, RequestsPerSecond = 100 });
        var leavers = Enumerable.Range(0, 5).Select(i => NewGuestInLobby(party, $"Leaver {i}")).ToList();
        foreach (var leaver in leavers)
        {
            leaver.Reactions["lobby joined"] = () => leaver.Client.CreateRoom(leaver.Client.PlayerName, new RoomOptions());
            leaver.Reactions["joined"] = () => leaver.Client.LeaveRoom();
            leaver.Client.CreateRoom(leaver.Client.PlayerName, new RoomOptions());
        }
        party.Run(300);
        int size = party.ServiceLog.Sum(line => line.Length);
        Assert.InRange(size, 3_000, 8_000);
        party.ServiceLog.Clear();
        leavers.ForEach(leaver => leaver.Reactions.Clear());
        party.Run(120);
        leavers[0].Client.LeaveRoom();
        party.RunUntil(() => leavers[0].Client.InLobby);
        party.NewGuestInRoom("Ann");
        Assert.Matches(@"^\d+ lines were left out$", party.ServiceLog[0]);
    }

    [Theory]
    [InlineData("\u0301\u0301\u20DD", "Player 1")]
    [InlineData("\u3164", "Player 1")]
    [InlineData(" \u0301Ze\u0301 \u0301 ", "Ze\u0301")]
    [InlineData("नमस्ते", "नमस्ते")]
    public void Everybody_has_a_name_that_others_can_read(string sent, string seen)
    {
        using var party = new Party();
        var forger = new Silent(party.NewLine());
        party.Frames();
        var writer = new MessageWriter();
        var outbox = new Outbox(forger.Link);
        outbox.Add(writer.Begin(MessageKind.Hello).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()).Message);
        outbox.Add(new JoinRequest(MessageKind.Create, "Here", new RoomOptions { Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] }, sent,
            new Dictionary<string, object?>()).Write(writer).Message);
        outbox.Send(mayGather: false);
        party.Frames(2);
        Assert.Equal(seen, party.NewGuestInRoom("Ann").Client.Room!.Players[0].Name);
    }
}
