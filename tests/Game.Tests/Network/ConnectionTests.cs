namespace PexloGames.Tests;

/// <summary>Players who get lost, go away for a while, or whose service fails.</summary>
public sealed class ConnectionTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly GameHost ann, bob;

    public ConnectionTests()
    {
        ann = GameHost.InBase(service, "Ann");
        bob = GameHost.InBase(service, "Bob");
    }

    internal static int Riders(GameHost game) => game.Do(() => Objects.All<Rider>().Count());
    internal static bool IsTold(GameHost game) => game.Do(() => Objects.First<DisconnectedPopup>()!.Showing);

    [Fact]
    public void A_lost_player_comes_back_to_the_same_room()
    {
        string? room = ann.Do(() => Net.Room?.Name);
        ann.Line.IsPulled = true;
        Together.Run(ann, bob, 10);
        Assert.Equal(1, Riders(bob));
        Assert.True(IsTold(ann));

        Together.Run(ann, bob, 10);
        ann.Line.IsPulled = false;
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, ann, bob);
        Together.Run(ann, bob, 1);
        Assert.Equal(room, ann.Do(() => Net.Room?.Name));
        Assert.False(IsTold(ann));
    }

    [Fact]
    public void What_a_lost_player_wrote_before_he_knew_it_is_heard_when_he_is_back()
    {
        foreach (var game in (GameHost[])[ann, bob]) game.Do(static () => PlayerAge.IsOver13 = true);
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, ann, bob);
        Say("shall we ride?");
        Together.Run(ann, bob, 1);
        ann.Line.IsPulled = true;
        string[] unheard = ["look at the lake", "it is blue", "and cold", "I see a fish", "a large fish", "no, a log"];
        foreach (string line in unheard) Say(line);
        Say("it swims");
        Together.Run(ann, bob, 10);
        ann.Line.IsPulled = false;
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, ann, bob);
        Together.Run(ann, bob, 4); // so many lines take a moment
        string[] heard = [.. unheard.Append("it swims").Select(static line => "Ann: " + line)];
        Assert.Equal(heard.Prepend("Ann: shall we ride?"), Lines(bob));
        Assert.Equal(heard, Lines(ann));

        void Say(string text)
        {
            ann.Do(() => Chat.Instance!.SendChatMessage(text));
            Together.Run(ann, bob, 1);
        }

        static string[] Lines(GameHost game) => game.Do(static () => Chat.Instance!.GetChatMessages().Select(static one => one.Text).Where(static one => one.StartsWith("Ann:")).ToArray());
    }

    [Fact]
    public void Without_a_service_everybody_goes_on_alone_until_it_is_back()
    {
        service.Kill();
        Together.Run(ann, bob, 55); // they look for it as long as it keeps their places
        Assert.True(IsTold(ann) && IsTold(bob));
        Together.RunUntil(() => ann.Do(() => Net.OfflineMode && Net.InRoom) && bob.Do(() => Net.OfflineMode && Net.InRoom), ann, bob);
        Together.Run(ann, bob, 1);
        Assert.Equal((1, 1), (Riders(ann), Riders(bob)));
        Assert.Equal((false, false), (IsTold(ann), IsTold(bob)));

        service.Start();
        Together.Run(ann, bob, 30);
        Assert.Equal((2, 2), (Riders(ann), Riders(bob)));
    }

    [Fact]
    public void Nobody_has_to_wait_in_a_match_that_was_cut_off()
    {
        foreach (var game in (GameHost[])[ann, bob]) game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2 && !ann.Do(() => SceneLoader.loadingScene) && !bob.Do(() => SceneLoader.loadingScene), ann, bob);
        service.Kill();
        Together.Run(ann, bob, 12);
        Assert.True(IsTold(ann) && IsTold(bob));

        ann.Player.Click("ConnectionLost/Sheet/GoOn");
        Together.Run(ann, bob, 15);
        Assert.True(ann.Do(static () => Game.IsPlayerAtHome && Net.OfflineMode && NetworkRoomInfo.IsStoryRoom));
        Assert.Equal((TeamMatchStateMachine.MatchStates.NotInMatch, false),
            ann.Do(static () => (TeamPvPManager.Instance!.MatchState, TeamPvPManager.Instance.pvpTeamScoreboard.Showing)));
        Assert.Equal((false, true), (IsTold(ann), IsTold(bob))); // the match can still go on
    }

    [Fact]
    public void Who_was_lost_for_long_meets_the_others_on_his_next_journey()
    {
        ann.Line.IsPulled = true;
        Together.RunUntil(() => ann.Do(() => Net.OfflineMode && Net.InRoom), ann, bob);
        ann.Line.IsPulled = false;
        foreach (var game in (GameHost[])[ann, bob]) game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.Normal));
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, ann, bob);
    }

    [Fact]
    public void Whoever_goes_away_makes_room_and_is_back_with_the_next_key()
    {
        var timer = ann.Do(() => Objects.First<InactivityTimer>()!);
        ann.Do(() =>
        {
            timer.SetInactiveNotificationTime(5);
            timer.StartTimer(true);
        });
        Together.Run(ann, bob, 5);
        Assert.False(ann.Do(() => Net.OfflineMode));
        Assert.Equal(2, Riders(bob));

        Together.Run(ann, bob, 20);
        Assert.True(ann.Do(() => Net.OfflineMode && Net.InRoom));
        Assert.Equal((1, 1), (Riders(ann), Riders(bob)));

        ann.Do(() => Input.Set(Key.W, true));
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2, ann, bob);
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_went_away_during_a_match_comes_back_to_it_or_home(bool canBeReached)
    {
        foreach (var game in (GameHost[])[ann, bob]) game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        Together.RunUntil(() => Riders(ann) == 2 && Riders(bob) == 2 && !ann.Do(() => SceneLoader.loadingScene) && !bob.Do(() => SceneLoader.loadingScene), ann, bob);
        ann.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(5));
        Together.RunUntil(() => ann.Do(() => Net.OfflineMode && Net.InRoom), ann, bob);
        if (!canBeReached) service.Kill();

        ann.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(200));
        ann.Player.Press(Key.W);
        var (wasCovered, seesEmptyMatch) = (false, false);
        Together.RunUntil(() => ann.Do(() =>
        {
            bool isCovered = LoadingScreenController.Instance!.HasCovered;
            wasCovered |= isCovered;
            seesEmptyMatch |= wasCovered && !isCovered && !Game.IsPlayerAtHome;
            return canBeReached ? NetworkRoomInfo.IsTeamPvPRoom && Net.Players.Count == 2 : Game.IsPlayerAtHome && Net.OfflineMode && !isCovered;
        }), ann, bob);
        Assert.True(canBeReached || !seesEmptyMatch);
    }

    [Fact]
    public void Nobody_is_sent_away_from_the_menu()
    {
        var handler = ann.Do(() => Objects.First<InactivePlayerHandler>()!);
        ann.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings));
        Together.Run(ann, bob, 1);
        Assert.True(handler.keepOpen);
        ann.Do(() => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        Together.Run(ann, bob, 1);
        Assert.False(handler.keepOpen);
    }

    [Fact]
    public void Who_was_away_reads_how_he_comes_back()
    {
        ann.Do(() => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(1));
        Together.Run(ann, bob, 2);
        Assert.True(ann.Do(() => Net.OfflineMode));
        Assert.StartsWith("You were away.", ann.Do(() => MenuSwitches.WhyAlone));

        ann.Player.Press(Key.W);
        Together.RunUntil(() => ann.Do(() => Net.Players.Count == 2), ann, bob);
        Assert.DoesNotContain("away", ann.Do(() => MenuSwitches.WhyAlone));
    }

    public void Dispose()
    {
        ann.Dispose();
        bob.Dispose();
        service.Dispose();
    }
}

/// <summary>With a service of their own: it has room for few players, or cannot be reached.</summary>
public class SmallServiceTests
{
    [Fact]
    public void Whose_place_is_taken_when_he_comes_back_meets_others()
    {
        using var small = new ServiceHost(new() { PlayersPerRoom = 2, SecondsPlacesAreKept = 8 });
        using GameHost dan = GameHost.InBase(small, "Dan"), eve = GameHost.InBase(small, "Eve");
        string? room = eve.Do(() => Net.Room?.Name);
        dan.Line.IsPulled = true;
        Together.Run(10, dan, eve);
        using var fay = GameHost.InBase(small, "Fay");
        Assert.Equal(room, fay.Do(() => Net.Room?.Name));

        dan.Line.IsPulled = false;
        Together.RunUntil(() => dan.Do(() => Net.InRoom && !Net.OfflineMode), dan, eve, fay);
        Together.Run(1, dan, eve, fay);
        Assert.False(ConnectionTests.IsTold(dan));
        Assert.NotEqual(room, dan.Do(() => Net.Room?.Name));
    }

    /// <summary>His place was taken, the line broke again, and then the place was free.</summary>
    [Fact]
    public void Who_came_back_by_luck_still_learns_when_his_line_is_lost()
    {
        using var small = new ServiceHost(new() { PlayersPerRoom = 2, SecondsPlacesAreKept = 8 });
        using GameHost dan = GameHost.InBase(small, "Dan"), eve = GameHost.InBase(small, "Eve");
        dan.Line.IsPulled = true;
        Together.Run(10, dan, eve);
        using (var fay = GameHost.InBase(small, "Fay"))
        {
            dan.Line.IsPulled = false;
            Together.RunUntil(() => dan.Do(static () => DisconnectHandler.instance!.joinRandomRoom), dan, eve, fay);
            dan.Line.IsPulled = true;
            Together.RunUntil(() => dan.Do(static () => Net.OfflineMode && Net.InRoom), dan, eve, fay);
        }
        dan.Line.IsPulled = false;
        Together.RunUntil(() => ConnectionTests.Riders(dan) == 2, dan, eve);
        Together.Run(1, dan, eve);

        dan.Line.IsPulled = true;
        Together.Run(12, dan, eve);
        Assert.True(ConnectionTests.IsTold(dan));
    }

    [Fact]
    public void Who_has_given_an_address_reads_once_that_nobody_answers_there()
    {
        using var dan = GameHost.InBase(settings: new() { Rooms = "friend:5055" });
        dan.Do(static () => TransDDOL.Instance!.SwitchOfflinePreference());
        List<string> told = [""];
        for (; dan.Do(static () => Time.RealSinceStart) < 100; dan.Run(0.5f))
        {
            string news = dan.Told;
            if (news != told[^1]) told.Add(news);
        }
        Assert.Equal("Nobody answers at friend:5055. You're playing alone", Assert.Single(told, static news => news.EndsWith("alone")));
    }

    [Theory]
    [InlineData(true), InlineData(false)]
    public void Who_was_away_for_long_finds_his_friends_and_not_just_anybody(bool wasLost)
    {
        using var small = new ServiceHost(new() { PlayersPerRoom = 2, SecondsPlacesAreKept = 9 });
        var dan = GameHost.InBase(small, "Dan");
        using GameHost eve = GameHost.InBase(small, "Eve"), fay = GameHost.InBase(small, "Fay"), gus = GameHost.InBase(small, "Gus");
        dan.Dispose(); // so there is a place beside Eve, in the older room
        if (wasLost)
        {
            fay.Line.IsPulled = true;
            Together.Run(12, eve, fay, gus);
            fay.Player.Click("ConnectionLost/Sheet/GoOn");
            fay.Line.IsPulled = false;
            Together.Run(25, eve, fay, gus);
        }
        else
        {
            fay.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(5));
            Together.RunUntil(() => fay.Do(static () => Net.OfflineMode && Net.InRoom), eve, fay, gus);
            fay.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(200));
            fay.Player.Press(Key.W);
            Together.Run(3, eve, fay, gus);
        }
        Assert.Equal(["Fay", "Gus"], fay.Do(static () => Net.Players.Select(static player => player.Name).Order().ToArray()));
    }

    [Fact]
    public void Who_plays_on_alone_still_has_his_place_in_a_full_service()
    {
        using var small = new ServiceHost(new() { MostPlayers = 2 });
        using GameHost dan = GameHost.InBase(small, "Dan"), eve = GameHost.InBase(small, "Eve");
        dan.Line.IsPulled = true;
        Together.Run(10, dan, eve);
        dan.Player.Click("ConnectionLost/Sheet/GoOn");
        using var fay = GameHost.InBase(small, "Fay");
        dan.Line.IsPulled = false;
        Together.Run(25, dan, eve, fay);
        Assert.Equal(3, ConnectionTests.Riders(dan));
    }
}
