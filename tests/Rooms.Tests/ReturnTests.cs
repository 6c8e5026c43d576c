namespace PexloGames.Tests;

public class ReturnTests
{
    /// <summary>Does after a loss what the game does: connects again at once and every second, and plays offline after three failures.</summary>
    static Guest NewPlayer(Party party, string name)
    {
        var guest = party.NewGuestInRoom(name);
        var client = guest.Client;
        int failures = 0;
        void Fail()
        {
            if (++failures > 2) client.OfflineMode = true;
        }
        foreach (var cause in Enum.GetValues<LostCause>()) guest.Reactions[$"failed {cause}"] = Fail;
        foreach (short code in new[] { JoinFailure.NoRejoiner, JoinFailure.NoSuchRoom })
        {
            guest.Reactions[$"join failed {code}"] = () =>
            {
                Fail();
                client.Disconnect();
            };
        }
        guest.Reactions["joined"] = () => failures = 0;
        guest.Reactions["disconnected"] = () => client.Connect("2.00");
        guest.Reactions["lobby joined"] = () => guest.JoinOrCreate("Base");
        guest.Reactions["connected"] = () =>
        {
            if (client.OfflineMode) guest.JoinOrCreate("Base");
        };

        double nextTry = 0;
        guest.WritesStreams = () =>
        {
            if (party.Now < nextTry) return;
            nextTry = party.Now + 1;
            if (client.Connection == ConnectionState.Disconnected) client.ReconnectAndRejoin();
        };
        return guest;
    }

    [Fact]
    public void After_twenty_seconds_without_a_line_the_player_is_back_in_the_same_place()
    {
        using var party = new Party();
        var (ann, ben) = (NewPlayer(party, "Ann"), NewPlayer(party, "Ben"));
        party.NewGuestInRoom("Cat").Client.LeaveRoom();
        ann.Client.Room!.Properties.Set("PVPSTATE", 2);
        ben.Client.LocalPlayer.Properties.Set("Rank", 5);
        party.Run(0.1);
        ann.Told.Clear();
        ben.Told.Clear();

        ben.Line!.IsPulled = true;
        party.Run(20);
        Assert.Equal(["Ben went"], ann.Told);
        ben.Line.IsPulled = false;
        party.Run(8);

        Assert.True(ann.Told.Count == 2, string.Join("\n", ben.Told));
        Assert.Equal(["Ben went", "Ben came"], ann.Told);
        Assert.Equal(["lost NoAnswer", "disconnected"], ben.Told.Take(2));
        Assert.Equal(("Ann's Base", 2, 2), (ben.Client.Room!.Name, ben.Client.LocalPlayer.Number, ben.Client.Room.Properties["PVPSTATE"]));
        Assert.Equal(5, ann.Client.Room.Players[1].Properties["Rank"]);
    }

    [Fact]
    public void The_place_of_a_lost_player_is_kept_for_a_minute()
    {
        using var party = new Party(new ServiceSettings { PlayersPerRoom = 2 });
        party.NewGuestInRoom("Ann");
        var ben = party.NewGuestInRoom("Ben");
        var cat = party.NewGuest("Cat");
        cat.Client.Connect("2.00");
        ben.Line!.IsPulled = true;

        party.Run(58);
        cat.Client.JoinRoom("Ann's Base");
        party.Run(0.1);
        Assert.Equal($"join failed {JoinFailure.Full}", cat.Told[^1]);

        party.Run(3);
        cat.Client.JoinRoom("Ann's Base");
        party.Run(0.1);
        Assert.Equal("joined", cat.Told[^1]);

        ben.Line.IsPulled = false;
        Assert.True(ben.Client.ReconnectAndRejoin());
        Assert.False(ben.Client.ReconnectAndRejoin());
        party.Run(0.5);
        Assert.Equal($"join failed {JoinFailure.NoRejoiner}", ben.Told.Last(line => line.StartsWith("join")));
    }

    [Fact]
    public void A_room_that_everybody_was_lost_from_waits_for_them_and_one_that_was_left_does_not()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben", "Snow"));
        ann.Client.Room!.Properties.Set("PVPSTATE", 2);
        party.Run(0.1);
        ann.Line!.IsPulled = true;
        ben.Client.Disconnect();
        party.Run(30);
        ann.Line.IsPulled = false;
        Assert.True(ann.Client.ReconnectAndRejoin());
        ben.Client.Connect("2.00");
        party.Run(0.5);
        Assert.Equal((2, true), (ann.Client.Room.Properties["PVPSTATE"], ann.Client.IsMaster));
        Assert.Equal("Ann's Base", Assert.Single(ben.Client.Listings).Name);
    }

    [Fact]
    public void A_player_who_comes_back_before_the_loss_was_noticed_takes_the_own_place()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        party.Run(0.1);
        ann.Told.Clear();
        ben.Line!.IsPulled = true;
        ben.Client.Disconnect();
        ben.Client.Connect("2.00");
        party.Run(2);
        ben.Line.IsPulled = false;
        party.Run(0.5);
        ben.JoinOrCreate("Base");
        party.Run(0.5);
        Assert.Equal(["Ben went", "Ben came"], ann.Told);
        Assert.Equal(2, ann.Client.Room!.Players.Count);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(2, true)]
    [InlineData(15, true)]
    [InlineData(60, true)]
    public void Players_survive_a_service_that_is_started_again(double secondsGone, bool isKilled)
    {
        using var party = new Party();
        var players = new[] { "Ann", "Ben", "Cat", "Dan" }.Select(name => NewPlayer(party, name)).ToList();
        if (isKilled) party.KillService();
        else party.StopService();
        party.Run(secondsGone);
        party.StartService();
        party.Run(20);

        Assert.All(players, player => Assert.True(player.Client.InRoom));
        Assert.All(players, player => Assert.Equal(secondsGone > 20, player.Client.OfflineMode));
        if (secondsGone < 20) Assert.All(players, player => Assert.Equal(4, player.Client.Room!.Players.Count));
    }

    [Fact]
    public void A_service_that_is_full_or_silent_says_so_in_a_few_seconds()
    {
        using var party = new Party(new ServiceSettings { MostPlayers = 1 });
        party.NewGuestInRoom("Ann");
        var ben = party.NewGuest("Ben");
        ben.Client.Connect("2.00");
        party.Run(1);
        Assert.Equal(["player limit", "failed UserLimit"], ben.Told);

        ben.Line!.IsPulled = true;
        ben.Client.Connect("2.00");
        party.Run(4.9);
        Assert.Equal(2, ben.Told.Count);
        party.Run(0.2);
        Assert.Equal("failed NoAnswer", ben.Told[^1]);
    }

    [Fact]
    public void Everybody_reads_the_same_time()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuest("Ann"), party.NewGuest("Ben"));
        (ann.Line!.Delay, ben.Line!.Delay) = (0.05, 0.2);
        ann.Client.Connect("2.00");
        ben.Client.Connect("2.00");
        double last = 0;
        for (int i = 0; i < 300; i++)
        {
            party.Frames();
            Assert.True(ben.Client.ServiceTime >= last);
            last = ben.Client.IsConnected ? ben.Client.ServiceTime : 0;
        }
        Assert.Equal(party.Now, ann.Client.ServiceTime, 0.02);
        Assert.Equal(ann.Client.ServiceTime, ben.Client.ServiceTime, 0.02);
        Assert.Equal((100, 400), (ann.Client.Ping, ben.Client.Ping));
    }

    /// <summary>Otherwise the next match would seem to be too far away, and its master a liar.</summary>
    [Theory]
    [InlineData(8, 0.04), InlineData(-8, 0.04)] // this machine, and that of the service
    [InlineData(0, 3)] // nobody: the answer only took long
    public void After_a_machine_has_slept_the_next_answer_tells_the_time(double slept, double trip)
    {
        const double fast = 0.02;
        ServiceClock clock = new();
        clock.Restart(0, serviceTime: 100);
        clock.Answer(0, fast, 100 + fast / 2, fast);
        clock.Answer(5, 5 + trip, 105 + slept + trip / 2, fast);
        clock.Advance(20);
        Assert.Equal(120 + slept, clock.Now, 0.02);
    }
}
