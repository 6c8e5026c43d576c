/*
 * Puts guests who hoard, flood, linger or forge beside ordinary ones and checks that the ordinary
 * ones still get in, meet and are heard. Limits in ServiceSettings are set low enough for a few
 * guests to reach them, and the origin given to a guest decides whose share he uses up. Most
 * troublemakers are ordinary Guests driven by Reactions or WritesStreams. Where the client would
 * stand in the way, Silent holds a bare Link and the test writes the bytes itself. Many checks are
 * ranges or waits, because what counts is who gets through and in what time, not each single
 * message.
 */
namespace PexloGames.Tests;

/// <summary>Somebody wants to do harm, and the others still find rooms, places and each other.</summary>
public class SiegeTests
{
    /// <summary>
    /// Leaves the guest in the lobby without asking for a room, so that the test chooses the moment
    /// and the kind of his first request.
    /// </summary>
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
        // Idler only searches, and no reaction makes him found a room when nothing fits. Those who
        // ask after him must not have to wait for him.
        idler.Client.JoinRandomRoom(Guest.Scene("Base"), 12);
        party.Frames(2);
        (ann.Line!.Delay, ben.Line!.Delay) = (0.1, 0.2);
        // Both set out in the same frame, but Ben's line is twice as slow. They must still be
        // together within a second, neither split over the two rooms with one free place nor each
        // in a room of his own.
        ann.JoinOrCreate("Base");
        ben.JoinOrCreate("Base");
        party.RunUntil(() => ann.Client.InRoom && ben.Client.InRoom, 1);
        Assert.Equal(("Ann's Base", "Ann's Base"), (ann.Client.Room!.Name, ben.Client.Room!.Name));

        ben.Client.LeaveRoom();
        party.RunUntil(() => ben.Client.InLobby);
        // Ann's room would suit Ben, but who explicitly creates a room gets his own.
        ben.Client.CreateRoom("Ben's own", new RoomOptions { Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] });
        party.RunUntil(() => ben.Client.InRoom);
        Assert.Equal("Ben's own", ben.Client.Room!.Name);
    }

    /// <summary>
    /// In one row three rooms are the limit for all together, in the other for one origin. Five
    /// hoarders from one place go beyond either.
    /// </summary>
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
            // Each hoarder leaves as inactive and from a scene of his own, so each leaves a room
            // behind that nobody else is in.
            hoarder.Client.LeaveRoom(inactive: true);
            party.Run(0.1);
        }
        Assert.Equal("Base", party.NewGuestInRoom("Ben", "Base", "Ben's").Client.Room!.Properties["s"]);
        // Under the common limit three rooms remain. Under the limit for one place, up to three of
        // the hoarders' stand beside Ann's and Ben's, which makes five.
        Assert.InRange(NewGuestInLobby(party, "Cat").Client.Listings.Count, 3, 5);

        ann.Line.IsPulled = false;
        // Ann lost her line before the hoarders came. Her room must have outlived theirs, so that
        // she finds it under its old name.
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
        // Dan takes the fourth and last place. The three lost pupils still count, so their places
        // are kept and all of them can return to the same room, which then has 4 players.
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
        // Who is merely lost keeps his place, as above. Leaving the room before disconnecting
        // gives it up, and only then does Eve get in as the third from the school.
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
        // Dividing by 4 gives two origins with four raiders each, which fills all 8 places without
        // breaking the limit of either. Eight scenes make eight rooms, so that limit is reached
        // too.
        for (int i = 0; i < 8; i++) party.NewGuestInRoom($"Raider {i}", $"Scene {i}", $"elsewhere {i / 4}");
        foreach (string name in new[] { "Ann", "Ben" }) Assert.Equal("Ann's Base", party.NewGuestInRoom(name, origin: "home").Client.Room!.Name);

        // With two from each of them, nobody has to go for a third.
        party.NewGuestInRoom("Cat", origin: "Cat's");
        party.NewGuestInRoom("Dan", origin: "Dan's");
        // By now the 8 places are shared out as 2 and 2 for the raiders, 2 for "home", and one
        // each for Cat and Dan. Eve would be the third from "home", so she is refused.
        var eve = party.NewGuest("Eve", "home");
        eve.Client.Connect("2.00");
        party.RunUntil(() => eve.Told.Contains("failed UserLimit"));
    }

    /// <summary>A class begins at the same moment, or a whole school after the service was away, and all travel on together.</summary>
    [Theory]
    [InlineData(30), InlineData(100)]
    public void A_school_behind_one_address_gets_in_at_once_and_stays_together(int count)
    {
        using var party = new Party();
        Guest[] pupils = [.. Enumerable.Range(0, count).Select(i => party.NewGuest($"Pupil {i}", "school"))];
        foreach (var pupil in pupils) pupil.Client.Connect("2.00");
        foreach (string scene in (string[])["Base", "Jungle", "Base"])
        {
            // Also waits for those who left at the end of the round before; a request for a room
            // needs them back in the lobby.
            party.RunUntil(() => pupils.All(pupil => pupil.Client.InLobby));
            foreach (var pupil in pupils) pupil.JoinOrCreate(scene);
            party.RunUntil(() => pupils.All(pupil => pupil.Client.InRoom));
            // Rounded up, 30 pupils need (30 + 11) / 12 = 3 rooms and 100 need 9. More would mean
            // that some were split up although there was space.
            Assert.InRange(pupils.Select(pupil => pupil.Client.Room!.Name).Distinct().Count(), 1, (count + 11) / 12);
            party.Run(10);
            foreach (var pupil in pupils) pupil.Client.LeaveRoom();
        }
    }

    /// <summary>Everybody who comes costs the games inside some work. He always has a new name, and others live behind his address.</summary>
    [Fact]
    public void Whoever_comes_and_goes_without_end_is_seen_now_and_then_and_keeps_no_neighbour_waiting()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann", origin: "home");
        Guest?[] comers = new Guest?[10];
        for (int frame = 0, number = 0; frame < 1200; frame++)
        {
            for (int i = 0; i < comers.Length; i++)
            {
                // An empty slot is filled at once, so all ten come in frame 0. After that slot i
                // is renewed when frame % 20 equals i, so a comer lasts 20 frames, and 609 come in
                // all.
                if (comers[i] is not null && frame % 20 != i) continue;

                comers[i]?.Client.Dispose();
                var comer = comers[i] = party.NewGuest($"Comer {number++}", "elsewhere");
                comer.Client.JoinsLobby = false;
                // Coming in and leaving both lead to the next search, and joining leads straight
                // to leaving, so each comer goes round by himself until he is disposed of. The
                // variable belongs to one pass of the loop, so each reaction keeps its own comer.
                comer.Reactions["connected"] = comer.Reactions["left"] = () => comer.Client.JoinRandomRoom(Guest.Scene("Base"), 12);
                comer.Reactions["joined"] = () => comer.Client.LeaveRoom();
                comer.Client.Connect("2.00");
            }
            party.Frames();
        }
        // Of the 609 comers, who may each enter more than once, Ann hears of 89 arrivals at most.
        // The lower bound shows that they are slowed down, not shut out.
        Assert.InRange(ann.Told.Count(line => line.EndsWith("came")), 48, 48 + 2 * 20 + 1);
        Assert.NotNull(party.NewGuestInRoom("Neighbour", origin: "elsewhere").Client.Room);
        Assert.Equal("Ann's Base", party.NewGuestInRoom("Ben", origin: "Ben's").Client.Room!.Name);
    }

    [Theory]
    [InlineData("school", 100, 3), InlineData("", 3, 100)]
    public void Who_stands_about_makes_room_and_who_plays_does_not(string commonOrigin, int most, int mostFromOnePlace)
    {
        using var party = new Party(new ServiceSettings { MostPlayers = most, MostPlayersFromOnePlace = mostFromOnePlace });
        string OriginOf(string name) => commonOrigin != "" ? commonOrigin : name;
        var idler = NewGuestInLobby(party, "Idler", OriginOf("Idler"));
        Guest[] players = [.. new[] { "Ann", "Ben" }.Select(name => party.NewGuestInRoom(name, origin: OriginOf(name)))];
        // Sending a stream all the time is what marks Ann and Ben as playing. The id lies in the
        // range that belongs to the sender's own number.
        foreach (var player in players) player.WritesStreams = () => player.Client.SendStream(player.Client.LocalPlayer.Number * ViewIds.PerPlayer + 1, 0, [1]);
        party.Run(50);
        var cat = party.NewGuest("Cat", OriginOf("Cat"));
        cat.Client.Connect("2.00");
        // Idler, Ann and Ben use up the limit of 3. After 50 seconds Idler still holds his place
        // against Cat; after 20 more he has stood about long enough to lose it to Dan.
        party.RunUntil(() => cat.Told.Contains("failed UserLimit"));
        party.Run(20);
        party.NewGuestInRoom("Dan", origin: OriginOf("Dan"));
        Assert.Contains("lost UserLimit", idler.Told);
        Assert.All(players, player => Assert.DoesNotContain("disconnected", player.Told));
    }

    [Fact]
    public void Who_says_too_much_at_once_is_heard_later_and_whole()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        // Twelve calls of 10,000 characters make 120,000 at once. Each has its own letter, so the
        // last characters of the lines show whether all arrived, and in order.
        for (int i = 0; i < 12; i++) ben.Client.Call(1, "Say", To.Others, new string((char)('a' + i), 10_000));
        party.Run(0.5);
        Assert.InRange(ann.Told.Count(line => line.StartsWith("Ben:")), 2, 6);
        party.Run(5);
        Assert.Equal("abcdefghijkl", string.Concat(ann.Told.Where(line => line.StartsWith("Ben:")).Select(line => line[^1])));
    }

    /// <summary>Each call is work for all games, whatever it is wrapped in, and what waits takes memory, however small it is.</summary>
    [Fact]
    public void Small_packets_count_for_what_they_cost()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        // A bare link, because the test wants to choose the packets itself. The service must hear
        // Hello before the request to join.
        var raider = new Silent(party.NewLine());
        party.Frames();
        var writer = new MessageWriter();
        Send(writer.Begin(MessageKind.Hello).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()));
        Send(new JoinRequest(MessageKind.Join, "Ann's Base", new RoomOptions(), "Raider", new Dictionary<string, object?>()).Write(writer));
        party.Run(2);
        byte[] call = writer.Begin(MessageKind.Call).Int(0).Int(1).Double(0).Text("Say").Arguments(["x"]).Message.ToArray();
        // Each call is wrapped in a Piece of its own, all in one frame. Of the 500, only 50 to 100
        // may get through to Ann in the next two frames, so the wrapping earns no discount.
        for (int i = 0; i < 500; i++) Send(writer.Begin(MessageKind.Piece).Byte(1).Raw(call));
        party.Frames(2);
        Assert.InRange(ann.Told.Count(line => line == "Raider: Say x"), 50, 100);

        // Empty packets carry no bytes, so a limit on size alone would let them pass. They have to
        // be counted as packets too.
        for (int i = 0; i < 10_000; i++) raider.Link.Send([]);
        party.Frames();
        Assert.Contains(party.ServiceLog, line => line.StartsWith("Dropped too much at once"));

        // Puts the length in front as two bytes, the lower one first: a message of 300 bytes
        // begins with 44 and 1. Longer ones than 65,535 would not fit.
        void Send(MessageWriter message) => raider.Link.Send([(byte)message.Message.Length, (byte)(message.Message.Length >> 8), .. message.Message]);
    }

    [Fact]
    public void Twelve_who_come_at_once_hear_all_about_the_room_and_nobody_stands_still_meanwhile()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        Guest[] others = [.. Enumerable.Range(0, 11).Select(i => party.NewGuestInRoom($"Guest {i}"))];
        // Skips Ann herself, who is first in the list. Eleven players with 25 calls of 80
        // characters make 22,000 characters in one moment.
        foreach (var player in ann.Client.Room!.Players.Skip(1))
            for (int i = 0; i < 25; i++) ann.Client.Call(1, "Say", player, new string('x', 80));
        party.Frames();
        ann.Client.SendStream(ann.Client.LocalPlayer.Number * ViewIds.PerPlayer + 1, 0, [7]);
        party.Run(1);
        // The stream went out after all the calls. That it is each guest's last line within a
        // second shows that it came through and that no call trailed behind it; 07 is the byte she
        // sent.
        Assert.All(others, other => Assert.EndsWith(".0 07", other.Told[^1]));
    }

    /// <summary>
    /// The waits are the check: each of the 20 changes has to succeed, however long the service
    /// slows Ann down. She starts in Base and goes to Jungle first, so every pass really changes
    /// rooms.
    /// </summary>
    [Fact]
    public void Who_changes_rooms_as_fast_as_he_can_has_to_wait_now_and_then_but_always_arrives()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        for (int i = 0; i < 20; i++)
        {
            ann.Client.LeaveRoom();
            party.RunUntil(() => ann.Client.InLobby);
            ann.JoinOrCreate(i % 2 == 0 ? "Jungle" : "Base");
            party.RunUntil(() => ann.Client.InRoom);
        }
    }

    [Fact]
    public void A_room_stays_what_others_have_looked_for()
    {
        using var party = new Party();
        var raider = party.NewGuestInRoom("Raider");
        // The scene is a listed key by which others search. Even the master, who may write other
        // room properties, gets his change taken back, and Ann still finds the room under Base.
        raider.Client.Room!.Properties.Set("s", "Nowhere");
        party.Run(1);
        Assert.Equal("Base", raider.Client.Room.Properties["s"]);
        Assert.Equal("Base", party.NewGuestInRoom("Ann").Client.Room!.Properties["s"]);
    }

    [Fact]
    public void Masters_who_pass_the_role_to_each_other_keep_nobody()
    {
        using var party = new Party();
        Guest[] raiders = [.. Enumerable.Range(0, 4).Select(i => party.NewGuestInRoom($"Raider {i}"))];
        foreach (var raider in raiders) raider.WritesStreams = () => raider.Client.SendStream(raider.Client.LocalPlayer.Number * ViewIds.PerPlayer + 1, 0, [1]);
        var ann = party.NewGuestInRoom("Ann");
        // Ann's doubt must go on counting after the role has passed to another raider. The
        // raiders' room has space and the right scene, yet she must not be led back into it and
        // founds her own.
        ann.Client.DoubtMaster();
        party.Run(1);
        raiders[0].Client.SetMaster(raiders[0].Client.Room!.Players[1]);
        party.Run(10);
        ann.Client.LeaveRoom();
        party.RunUntil(() => ann.Client.InLobby);
        ann.JoinOrCreate("Base");
        party.RunUntil(() => ann.Client.InRoom);
        Assert.Equal("Ann's Base", ann.Client.Room!.Name);
    }

    [Fact]
    public void A_game_takes_as_many_arrivals_in_a_frame_as_it_likes()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        string[] others = ["Ben", "Cat", "Dan", "Eve"];
        // Rest ends Ann's work for the frame as soon as she has taken in one arrival, and the
        // others wait for the next frame.
        foreach (string name in others) ann.Reactions[$"{name} came"] = ann.Client.Rest;
        Guest[] guests = [.. others.Select(name => NewGuestInLobby(party, name))];
        foreach (var guest in guests) guest.Client.JoinRoom("Ann's Base");
        var seen = new List<int>();
        // LastOrDefault gives 0 for the empty list, so the loop starts. Without repetitions the
        // counts must be 1 to 5: four joined at once, but no frame may show two more than the one
        // before.
        while (seen.LastOrDefault() < 5)
        {
            party.Frames();
            seen.Add(ann.Client.Room!.Players.Count);
        }
        Assert.Equal([1, 2, 3, 4, 5], seen.Distinct());
    }

    [Fact]
    public void Rooms_with_much_to_say_burden_nobody_who_reads_the_list()
    {
        using var party = new Party();
        var boaster = NewGuestInLobby(party, "Boaster");
        boaster.Client.CreateRoom("Boaster's", new RoomOptions { Properties = new Dictionary<string, object?> { ["s"] = new string('x', 1500) }, ListedKeys = ["s"] });
        party.RunUntil(() => boaster.Client.InRoom);
        // The room is still listed, but its "s" of 1,500 characters is left out of the entry
        // rather than sent to each reader.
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
            // The length alternates between 0 and 100, so the flood tries both many small entries
            // and much text: 100 keys with 5,000 characters together.
            raider.Client.Room!.Players[1].Properties.Set($"{i}", new string('x', i % 2 * 100));
            party.Frames();
        }
        party.Run(1);
        ann.Client.LocalPlayer.Properties.Set("Rank", 3);
        party.Run(1);
        raider.Client.Room!.Players[1].Properties.Set("Rank", 4);
        party.Run(1);
        // After the flood Ann can still add a property of her own, and the master can still change
        // one that exists. Only his filling up is stopped, so there is also space for her 900
        // characters below.
        Assert.Equal(4, ann.Client.LocalPlayer.Properties.Get("Rank", 0));
        ann.Client.LocalPlayer.Properties.Set("looks", new string('x', 900));
        party.Run(1);
        Assert.Equal(900, raider.Client.Room!.Players[1].Properties.Get("looks", "").Length);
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
        // 600 names in as many frames, of which Ann sees between 5 and 35. The lower bound makes
        // sure that renaming still works, only more slowly.
        Assert.InRange(names.Count, 5, 35);
    }

    /// <summary>He has a thousand lines and says nothing on any of them.</summary>
    [Fact]
    public void Who_does_not_say_who_he_is_takes_no_place_of_a_player()
    {
        using var party = new Party(new ServiceSettings { MostPlayers = 2, MostStrangers = 10 });
        // ToList matters: without it, each later loop would open a thousand new lines instead of
        // looking at the same ones again.
        var silent = Enumerable.Range(0, 1000).Select(_ => new Silent(party.NewLine("elsewhere"))).ToList();
        foreach (var one in silent) one.Link.Poll();
        party.Frames();
        Assert.Equal("Ann's Base", party.NewGuestInRoom("Ann", origin: "home").Client.Room!.Name);
        // The party does not drive these links, so the test polls them before it counts who has
        // been closed.
        foreach (var one in silent) one.Link.Poll();
        Assert.Equal(9, silent.Count(one => !one.IsClosed)); // Ann needed a place for a moment
        // This party did not set the time to greet, so a fresh ServiceSettings has the same value.
        // One second later nobody who kept silent may still have a line.
        party.Run(new ServiceSettings().SecondsToGreet + 1);
        foreach (var one in silent) one.Link.Poll();
        Assert.All(silent, one => Assert.True(one.IsClosed));
    }

    /// <summary>
    /// Owns a link without being a client: it ignores what arrives and remembers only whether it
    /// was closed. The callbacks do not use Link, so they may come before the constructor has
    /// finished.
    /// </summary>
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
            // The two reactions keep each leaver going round: in the lobby he creates a room, and
            // in the room he leaves. The CreateRoom below starts the circle, as he has already
            // heard of his first lobby.
            leaver.Reactions["lobby joined"] = () => leaver.Client.CreateRoom(leaver.Client.PlayerName, new RoomOptions());
            leaver.Reactions["joined"] = () => leaver.Client.LeaveRoom();
            leaver.Client.CreateRoom(leaver.Client.PlayerName, new RoomOptions());
        }
        party.Run(300);
        int size = party.ServiceLog.Sum(line => line.Length);
        // One megabyte a day is about 12 characters a second, so 300 seconds allow some 3,500. The
        // range leaves space for a reserve at the start.
        Assert.InRange(size, 3_000, 8_000);
        // Emptied so that the next line written stands first. The reactions go too, which ends the
        // noise and lets the allowance recover during the quiet 120 seconds.
        party.ServiceLog.Clear();
        leavers.ForEach(leaver => leaver.Reactions.Clear());
        party.Run(120);
        leavers[0].Client.LeaveRoom();
        party.RunUntil(() => leavers[0].Client.InLobby);
        party.NewGuestInRoom("Ann");
        Assert.Matches(@"^\d+ lines were left out$", party.ServiceLog[0]);
    }

    /// <summary>
    /// Marks with no letter to stand on, and a letter that shows as blank, leave nothing to read,
    /// so the player is called by his number. In the third row the loose marks and outer spaces go
    /// while the accent on the "e" stays; in the last, marks that belong to the script are kept.
    /// </summary>
    [Theory]
    [InlineData("\u0301\u0301\u20DD", "Player 1")]
    [InlineData("\u3164", "Player 1")]
    [InlineData(" \u0301Ze\u0301 \u0301 ", "Ze\u0301")]
    [InlineData("नमस्ते", "नमस्ते")]
    public void Everybody_has_a_name_that_others_can_read(string sent, string seen)
    {
        using var party = new Party();
        // The name goes out over a bare link, so no client can tidy it first and the result shows
        // what the others are protected by.
        var forger = new Silent(party.NewLine());
        party.Frames();
        var writer = new MessageWriter();
        var outbox = new Outbox(forger.Link);
        outbox.Add(writer.Begin(MessageKind.Hello).Text("2.00").Text("").Raw(Guid.NewGuid().ToByteArray()).Message);
        // The room needs the scene and the listed keys, or Ann's search for Base would pass it by
        // and she would never see the name.
        outbox.Add(new JoinRequest(MessageKind.Create, "Here", new RoomOptions { Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] }, sent,
            new Dictionary<string, object?>()).Write(writer).Message);
        outbox.Send(mayGather: false);
        party.Frames(2);
        Assert.Equal(seen, party.NewGuestInRoom("Ann").Client.Room!.Players[0].Name);
    }
}
