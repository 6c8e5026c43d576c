/*
 * Plays guests against a rooms service and checks what each of them hears and sees. Apart from the
 * one about the log, a test opens a Party, brings guests in, lets them ask for something through
 * their Client and then moves time on with Run or RunUntil; what one guest does reaches the others
 * only while the party runs. Results are read from Told, a guest's text lines in the order in
 * which they came, or from the Room and LocalPlayer that his Client holds. A Told.Count taken
 * before a step lets ToldSince return just the lines of that step.
 */
namespace PexloGames.Tests;

public class RoomTests
{
    /// <summary>
    /// Only the string overload throws; the other overloads still write to memory. The test
    /// therefore depends on PatientWriter passing its text on as a string.
    /// </summary>
    sealed class FullDisk : StringWriter
    {
        public override void Write(string? text) => throw new IOException("No space left on device");
    }

    /// <summary>
    /// There is nothing to assert: the test passes if WriteLine returns and fails if the
    /// IOException gets out of PatientWriter.
    /// </summary>
    [Fact]
    public void A_service_whose_log_fills_the_disk_goes_on() => new PatientWriter(new FullDisk()).WriteLine("Ann came");

    [Fact]
    public void Two_players_meet_by_scene_and_the_second_inherits_the_room()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        // This is the whole way in for the first guest. The list is empty, so the random join
        // finds nothing and fails, and only then does she leave the lobby and create a room, which
        // she also joins. The order of the lines is part of the check.
        Assert.Equal(["connected", "lobby joined", "list ", "random join failed 32704", "lobby left", "created", "joined"], ann.Told);
        ann.Client.LocalPlayer.Properties.Set("Rank", 7);
        ann.Client.Room!.Properties.Set("PVPSTATE", 2);
        // The party has not run since the Set, so the writer reads her own value at once, without
        // waiting for the service.
        Assert.Equal(2, ann.Client.Room.Properties.Get("PVPSTATE", 0));
        party.Run(0.1);
        int read = ann.Told.Count;

        var ben = party.NewGuest("Ben");
        // Written before Connect, so it has to travel with Ben when he joins; Ann must see it
        // below without any later change.
        ben.Client.LocalPlayer.Properties.Set("Rank", 3);
        ben.Client.Connect("2.00");
        party.RunUntil(() => ben.Client.InLobby);
        ben.JoinOrCreate("Base");
        party.Run(0.2);

        Assert.Equal("Ann's Base", ben.Client.Room!.Name);
        Assert.Equal(("Base", 0, 2), (ben.Client.Room.Properties["s"], ben.Client.Room.Properties["rt"], ben.Client.Room.Properties["PVPSTATE"]));
        Assert.Equal(7, ben.Client.Room.Players[0].Properties["Rank"]);
        Assert.Equal(3, ann.Client.Room.Players[1].Properties["Rank"]);
        Assert.Equal((1, 2), (ann.Client.LocalPlayer.Number, ben.Client.LocalPlayer.Number));
        Assert.True(ann.Client.IsMaster && !ben.Client.IsMaster);
        // Ann is told of the arrival alone. The Rank that Ben brought is already in his properties
        // and gives no line of its own.
        Assert.Equal(["Ben came"], ann.ToldSince(ref read));

        read = ben.Told.Count;
        int readOfAnn = ann.Told.Count;
        ann.Client.LeaveRoom();
        party.Run(0.2);

        Assert.Equal(["Ann went", "Ben is master"], ben.ToldSince(ref read));
        // Leaving takes Ann back to the lobby by herself. The room keeps its name although she is
        // gone, and counts 1 of 12 because Ben is still inside.
        Assert.Equal(["left", "lobby joined", "list Ann's Base 1/12"], ann.ToldSince(ref readOfAnn));
        Assert.True(ben.Client.IsMaster);
        Assert.Empty(ann.Problems.Concat(ben.Problems));
    }

    /// <summary>Friends look for each other in the room where they were. It may be full, gone, or for something else.</summary>
    [Fact]
    public void Who_names_a_room_gets_into_that_one_if_he_can_and_otherwise_into_any()
    {
        // With two places per room, Ben and Cat fill "Friends", so Dan, who wishes for the same
        // room, has to end up with Ann.
        using var party = new Party(new ServiceSettings { PlayersPerRoom = 2 });
        party.NewGuestInRoom("Ann");
        var ben = InLobby("Ben");
        ben.Client.CreateRoom("Friends", new RoomOptions { Properties = Guest.Scene("Base"), ListedKeys = ["s", "rt"] });
        party.RunUntil(() => ben.Client.InRoom);
        // The guests come one after the other as the sequence is read. Cat therefore has her place
        // before Dan asks, and the expected names depend on that order.
        Assert.Equal(["Friends", "Ann's Base"], new[] { "Cat", "Dan" }.Select(name =>
        {
            var guest = InLobby(name);
            guest.Client.JoinRandomRoom(Guest.Scene("Base"), 12, "Friends");
            party.RunUntil(() => guest.Client.InRoom);
            return guest.Client.Room!.Name;
        }));
        // Both rooms are full by now and both are for Base, so a wish for "Friends" with another
        // scene gets the same answer as no match at all.
        var eve = InLobby("Eve");
        eve.Client.JoinRandomRoom(Guest.Scene("Jungle"), 12, "Friends");
        party.RunUntil(() => eve.Told.Contains("random join failed 32704"));

        Guest InLobby(string name)
        {
            var guest = party.NewGuest(name);
            guest.Client.Connect("2.00");
            party.RunUntil(() => guest.Client.InLobby);
            return guest;
        }
    }

    /// <summary>While a game loads, its news waits.</summary>
    [Fact]
    public void Of_those_who_have_gone_before_anybody_looked_only_a_master_is_told()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        int read = ben.Told.Count;
        // From here Ben's news piles up while the others come, speak, rename themselves and leave.
        // He is told nothing until the pause ends.
        ben.Client.IsPaused = true;
        foreach (string name in new[] { "Cat", "Dan" })
        {
            var guest = party.NewGuestInRoom(name);
            guest.Client.Call(1, "Say", To.Others, name);
            guest.Client.LocalPlayer.Properties.Set("Rank", 2);
            guest.Client.PlayerName = $"{name} the great";
            party.Run(0.1);
            // Dan is the last in the list, as Cat came back with her lower number. This makes him
            // the one guest who was master and is gone again before Ben looks.
            if (name == "Dan") ann.Client.SetMaster(ann.Client.Room!.Players[^1]);
            party.Run(0.1);
            // An inactive leaver can come back to his place. Cat does so below and keeps her
            // number, while Dan stays away.
            guest.Client.LeaveRoom(inactive: true);
            party.Run(0.1);
            if (name == "Dan") continue;
            guest.Client.JoinRoom("Ann's Base");
            party.RunUntil(() => guest.Client.InRoom); // with the number that he had
        }
        ben.Client.IsPaused = false;
        party.Run(0.1);
        // Cat came, went and came back, which shrinks to one arrival under her latest name,
        // without her earlier call or Rank. Dan is gone too, but he was master, so his story is
        // told from arrival to departure; otherwise "Ann is master" would come out of nowhere.
        Assert.Equal(["Cat the great came", "Dan came", "Dan: Say Dan", "Dan Rank=2", "Dan the great is master", "Dan the great went", "Ann is master"], ben.ToldSince(ref read));
        Assert.Equal(ann.Client.Room!.Players.Select(static player => player.Name), ben.Client.Room!.Players.Select(static player => player.Name));
        Assert.Empty(ben.Problems);
    }

    /// <summary>The master of a survival room tells each of them of all the food.</summary>
    [Fact]
    public void What_newcomers_are_told_delays_nothing_else()
    {
        // At 8 KB a second, 0.2 seconds carry about 1,638 bytes. The food for a single guest is 16
        // pieces of 100 characters, 1,600 without any overhead, so a queue shared by all would
        // hold Ben up.
        using var party = new Party(new ServiceSettings { BytesPerSecond = 8 * 1024 });
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        string food = new('x', 100);
        for (int i = 0; i < 40; i++)
        {
            string name = $"Guest {i}";
            // The reaction runs when Ann hears exactly this line. First throws if nobody has the
            // name, so it relies on the newcomer being in her list at that moment.
            ann.Reactions[$"{name} came"] = () =>
            {
                for (int piece = 0; piece < 16; piece++) ann.Client.Call(1, "Say", ann.Client.Room!.Players.First(player => player.Name == name), food);
            };
            var guest = party.NewGuestInRoom(name);
            guest.Client.LeaveRoom();
        }
        ann.Client.Call(1, "Say", To.Others, "here I am");
        // Ben has to hear Ann within 0.2 seconds, even though she has just sent food to forty
        // guests who leave as soon as they are in.
        party.RunUntil(() => ben.Told.Contains("Ann: Say here I am"), 0.2);
    }

    [Fact]
    public void The_thirteenth_player_founds_another_room()
    {
        using var party = new Party();
        // ToList makes the guests come now and in order, so Guest 1 founds the room and Guest 13
        // is the first to find it full.
        var guests = Enumerable.Range(1, 13).Select(i => party.NewGuestInRoom($"Guest {i}")).ToList();

        Assert.All(guests.Take(12), guest => Assert.Equal("Guest 1's Base", guest.Client.Room!.Name));
        Assert.Equal("Guest 13's Base", guests[12].Client.Room!.Name);

        guests[12].Client.LeaveRoom();
        party.RunUntil(() => guests[12].Client.InLobby);
        // Asking for the full room by name gives a refusal, not another room. He has to be back in
        // the lobby before he asks.
        guests[12].Client.JoinRoom("Guest 1's Base");
        party.Run(0.2);
        Assert.Equal($"join failed {JoinFailure.Full}", guests[12].Told[^1]);
    }

    /// <summary>
    /// Each row differs in one value from the game, region, scene and kind of room with which Ann
    /// plays, so a failing row shows which of them is not kept apart.
    /// </summary>
    [Theory]
    [InlineData("2.00", "", "Jungle", 0)]
    [InlineData("2.00", "", "Base", 2)]
    [InlineData("2.01", "", "Base", 0)]
    [InlineData("2.00", "Moon", "Base", 0)]
    public void Players_of_another_game_region_scene_or_kind_of_room_never_meet(string version, string region, string scene, int roomType)
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann");
        var ben = party.NewGuest("Ben");
        ben.Client.Connect(version, region);
        party.RunUntil(() => ben.Client.InLobby);
        ben.JoinOrCreate(scene, roomType);
        party.RunUntil(() => ben.Client.InRoom);

        Assert.Single(ann.Client.Room!.Players);
        Assert.Single(ben.Client.Room!.Players);
    }

    [Fact]
    public void The_lobby_shows_rooms_in_the_order_of_their_founding_and_follows_them()
    {
        using var party = new Party();
        // Three different scenes keep the guests from joining each other, so three rooms arise in
        // a known order.
        party.NewGuestInRoom("Ann", "Base");
        var ben = party.NewGuestInRoom("Ben", "Snow");
        party.NewGuestInRoom("Cat", "Jungle");
        var dan = party.NewGuest("Dan");
        dan.Client.Connect("2.00");
        party.Run(0.5);
        Assert.Equal("list Ann's Base 1/12, Ben's Snow 1/12, Cat's Jungle 1/12", dan.Told[^1]);
        Assert.Equal("Snow", dan.Client.Listings[1].Properties["s"]);

        ben.Client.LeaveRoom();
        party.NewGuestInRoom("Eve", "Base");
        party.Run(0.5);
        // Ben's room goes with its last player and the others keep their order. Eve finds Ann's
        // room for the same scene, so it counts 2 and she founds none.
        Assert.Equal("list Ann's Base 2/12, Cat's Jungle 1/12", dan.Told[^1]);
    }

    [Fact]
    public void Requests_that_cannot_be_met_say_why()
    {
        using var party = new Party();
        party.NewGuestInRoom("Ann");
        var ben = party.NewGuest("Ben");
        ben.Client.Connect("2.00");
        party.Run(0.2);

        // Ben stays in the lobby throughout, so one refusal must not spoil the next request. The
        // first random join fails because it asks for rooms of 8 and Ann's has 12. The second asks
        // for "rt" as a byte 0 while the room holds an int 0: values of different types do not
        // match.
        var rooms = new (Action Ask, string Answer)[]
        {
            (() => ben.Client.JoinRoom("Nowhere"), $"join failed {JoinFailure.NoSuchRoom}"),
            (() => ben.Client.CreateRoom("Ann's Base", new RoomOptions()), $"create failed {JoinFailure.NameTaken}"),
            (() => ben.Client.CreateRoom("[]", new RoomOptions()), $"create failed {JoinFailure.Refused}"),
            (() => ben.Client.JoinRandomRoom(Guest.Scene("Base"), 8), $"random join failed {JoinFailure.NothingFits}"),
            (() => ben.Client.JoinRandomRoom(new Dictionary<string, object?> { ["rt"] = (byte)0 }, 12), $"random join failed {JoinFailure.NothingFits}"),
        };
        foreach (var (ask, answer) in rooms)
        {
            ask();
            party.Run(0.1);
            Assert.Equal(answer, ben.Told[^1]);
        }
    }

    /// <summary>
    /// The second doubt of the same guest adds nothing. Ann has two others in the room, and one of
    /// two is not most of them; with Ben's doubt it is two of two, and the role goes to Ben, the
    /// next in the list.
    /// </summary>
    [Fact]
    public void A_master_whom_most_others_find_idle_is_replaced()
    {
        using var party = new Party();
        var (ann, ben, cat) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"), party.NewGuestInRoom("Cat"));
        cat.Client.DoubtMaster();
        cat.Client.DoubtMaster();
        party.Run(0.1);
        Assert.True(ann.Client.IsMaster);
        ben.Client.DoubtMaster();
        party.Run(0.1);
        Assert.All(new[] { ann, ben, cat }, guest => Assert.Equal("Ben is master", guest.Told[^1]));
    }

    [Fact]
    public void Who_once_found_the_master_idle_and_stayed_finds_his_friends_again_when_he_comes_back()
    {
        using var party = new Party();
        var (_, _, cat) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"), party.NewGuestInRoom("Cat"));
        cat.Client.DoubtMaster(); // all the food had been eaten, for example
        party.Run(60);
        cat.Client.LeaveRoom();
        party.RunUntil(() => cat.Client.InLobby);
        cat.JoinOrCreate("Base");
        party.RunUntil(() => cat.Client.InRoom);
        // Three players mean that Cat is back with Ann and Ben. A doubt from a minute ago has not
        // sent him off to a room of his own.
        Assert.Equal(3, cat.Client.Room!.Players.Count);
    }

    [Fact]
    public void Numbers_are_never_given_twice_and_the_list_decides_who_follows_the_master()
    {
        using var party = new Party();
        var guests = new[] { "Ann", "Ben", "Cat", "Dan" }.Select(name => party.NewGuestInRoom(name)).ToArray();
        var (ann, ben, cat, dan) = (guests[0].Client, guests[1].Client, guests[2].Client, guests[3].Client);

        ann.SetMaster(ann.Room!.Players[2]);
        // The service has already made Cat master when this second request arrives, so it must
        // have no effect. It is merely late, which is why the log must not show it as dropped.
        ann.SetMaster(ann.Room!.Players[1]); // she does not know yet that it is done
        party.Run(0.1);
        Assert.All(guests, guest => Assert.Equal("Cat is master", guest.Told[^1]));
        Assert.DoesNotContain(party.ServiceLog, static line => line.StartsWith("Dropped"));
        ann.SetMaster(ann.LocalPlayer);
        party.Run(0.1);
        Assert.True(cat.IsMaster);

        // The role goes to the next in the list, not back to the lowest number: from Cat (3) to
        // Dan (4), and from Dan, who is last, round to Ann (1), past Ben (2).
        cat.LeaveRoom();
        party.Run(0.1);
        Assert.True(dan.IsMaster);
        dan.LeaveRoom();
        party.Run(0.1);
        Assert.True(ann.IsMaster);

        cat.JoinRoom("Ann's Base");
        party.Run(0.1);
        // Numbers 1 to 4 have been given, so Cat returns as 5, not as 3. Next starts again at the
        // front after the last player, so Ann follows him.
        Assert.Equal(5, cat.LocalPlayer.Number);
        Assert.Equal([1, 2, 5], ben.Room!.Players.Select(player => player.Number));
        Assert.Equal("Ann", ben.Room.Next(ben.Room.Players[2]).Name);
    }

    [Fact]
    public void Everybody_ends_up_with_the_same_properties_and_only_those_who_may_write_them_do()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann").Client, party.NewGuestInRoom("Ben").Client);
        var (benAtAnn, annAtBen) = (ann.Room!.Players[1], ben.Room!.Players[0]);

        // Both write the same value in the same moment, Ben twice.
        ben.LocalPlayer.Properties.Set("Skill", 1);
        benAtAnn.Properties.Set("Skill", 9);
        ben.LocalPlayer.Properties.Set("Skill", 2);
        // Before the party runs, each side sees its own last write and the two copies differ.
        // Afterwards they must agree, and the test leaves open on which value.
        Assert.Equal((9, 2), (benAtAnn.Properties.Get("Skill", 0), ben.LocalPlayer.Properties.Get("Skill", 0)));
        party.Run(0.2);
        Assert.Equal(benAtAnn.Properties["Skill"], ben.LocalPlayer.Properties["Skill"]);

        // Ben is not master, so he may write neither Ann's properties nor the room's. His own copy
        // showed the values at once, so their absence later proves that they were taken back, not
        // just kept from Ann.
        annAtBen.Properties.Set("Rank", 99);
        ben.Room.Properties.Set("PVPSTATE", 3);
        party.Run(0.2);
        Assert.False(ann.LocalPlayer.Properties.ContainsKey("Rank") || annAtBen.Properties.ContainsKey("Rank"));
        Assert.False(ann.Room.Properties.ContainsKey("PVPSTATE") || ben.Room.Properties.ContainsKey("PVPSTATE"));

        Teams.Set(ann, ann.LocalPlayer, 2);
        // Ann is master, and so may set the team of another player.
        Teams.Set(ann, benAtAnn, 2);
        Assert.Equal(["Ann", "Ben"], Teams.Members(ann.Room, 2).Select(player => player.Name));
        party.Run(0.2);
        Assert.Equal(["Ann", "Ben"], Teams.Members(ben.Room, 2).Select(player => player.Name));
    }

    [Fact]
    public void Points_are_what_the_master_says_and_he_may_speak_of_somebody_who_has_just_left()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann").Client;
        var ben = party.NewGuest("Ben").Client;
        // Unlike other properties, a score that a player gives himself outside does not come along
        // into the room.
        ben.LocalPlayer.Properties.Set(Teams.ScoreKey, 500);
        ben.Connect("2.00");
        party.Run(0.2);
        ben.JoinRoom("Ann's Base");
        party.Run(0.2);
        var seen = ann.Room!.Players[1];
        Assert.False(seen.Properties.ContainsKey(Teams.ScoreKey));

        seen.Properties.Set(Teams.ScoreKey, 3);
        party.Run(0.2);
        ben.LocalPlayer.Properties.Set(Teams.ScoreKey, 0);
        party.Run(0.2);
        // The master's 3 stands on both sides: Ben's own 0 is refused, his copy is put back, and
        // the refusal leaves one line in the log.
        Assert.Equal((3, 3), (seen.Properties.Get(Teams.ScoreKey, 0), ben.LocalPlayer.Properties.Get(Teams.ScoreKey, 0)));
        Assert.Single(party.ServiceLog, static line => line.StartsWith("Dropped"));

        party.Run(1);
        ben.LeaveRoom();
        // Sends Ben's departure off before Ann writes, so that her score concerns somebody whom
        // the service no longer has in the room. The count of dropped lines must stay at the one
        // from before.
        ben.SendNow();
        seen.Properties.Set(Teams.ScoreKey, 4);
        party.Run(0.2);
        Assert.Single(party.ServiceLog, static line => line.StartsWith("Dropped"));
    }

    [Fact]
    public void Name_and_properties_written_outside_or_on_the_way_in_come_along()
    {
        using var party = new Party();
        var ann = party.NewGuestInRoom("Ann").Client;
        var guest = party.NewGuest("Ben");
        var ben = guest.Client;
        ben.LocalPlayer.Properties.Set("Rank", 3);
        ben.Connect("2.00");
        party.Run(0.2);
        ben.JoinRoom("Ann's Base");
        // Written after asking to join but before the answer. It must neither get lost nor be
        // overtaken by the 3 from before.
        ben.LocalPlayer.Properties.Set("Rank", 4);
        ben.PlayerName = "[FF0000]Benjamin\n<b>the unbelievably loud one";
        party.Run(0.2);

        var seen = ann.Room!.Players[1];
        // Brackets, angle brackets and the line break fall out, and the rest is cut at 30
        // characters: 6 of the colour, 8 of "Benjamin", 1 for "b", 4 for "the" with its space, and
        // 11 of "unbelievably".
        Assert.Equal((4, "FF0000Benjaminbthe unbelievabl"), (seen.Properties["Rank"], seen.Name));
        ben.PlayerName = "Ben";
        party.Run(0.2);
        Assert.Equal("Ben", seen.Name);
    }
}
