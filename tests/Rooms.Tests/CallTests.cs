namespace PexloGames.Tests;

public class CallTests
{
    const int sceneView = 7;

    [Fact]
    public void A_call_to_all_runs_here_before_it_returns_and_once_everywhere()
    {
        using var party = new Party();
        var guests = new[] { party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"), party.NewGuestInRoom("Cat") };
        var (ann, ben, cat) = (guests[0], guests[1], guests[2]);
        foreach (var guest in guests) guest.Told.Clear();

        ann.Client.Call(sceneView, "Say", To.All, "hello");
        Assert.Equal(["Ann: Say hello"], ann.Told);
        ann.Client.Call(sceneView, "Say", To.Others, "you");
        ann.Client.Call(sceneView, "Say", ann.Client.Room!.Players[2], "only you");
        party.Run(0.2);

        Assert.Equal(["Ann: Say hello"], ann.Told);
        Assert.Equal(["Ann: Say hello", "Ann: Say you"], ben.Told);
        Assert.Equal(["Ann: Say hello", "Ann: Say you", "Ann: Say only you"], cat.Told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Without_others_only_the_part_for_oneself_runs(bool offline)
    {
        using var party = new Party();
        var ann = party.NewGuest("Ann");
        ann.Client.OfflineMode = offline;
        if (offline) ann.Client.JoinRandomRoom(Guest.Scene("Base"), 12);
        party.Run(0.1);
        ann.Told.Clear();

        ann.Client.Call(sceneView, "Rule", To.All);
        ann.Client.Call(ann.Client.NewViewId(_ => false), "Move", To.All, Vector3.One);
        ann.Client.Call(sceneView, "Say", To.Others, "anybody?");
        Assert.Equal(["Ann: Rule", "Ann: Move <1, 1, 1>"], ann.Told);
        party.Run(0.1);
        Assert.Equal(2, ann.Told.Count);
    }

    [Fact]
    public void Calls_and_states_arrive_in_the_order_they_were_sent()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        int view = ann.Client.NewViewId(_ => false);
        ben.Told.Clear();
        for (byte i = 0; i < 100; i++)
        {
            if (i % 3 == 0) ann.Client.Call(view, "Say", To.Others, $"{i}");
            else ann.Client.SendStream(view, 1, [i]);
            if (i % 7 == 0) party.Frames();
        }
        party.Run(0.2);
        Assert.Equal(Enumerable.Range(0, 100).Select(i => i % 3 == 0 ? $"Ann: Say {i}" : $"state {view}.1 {i:X2}"), ben.Told);
    }

    [Fact]
    public void Only_calls_that_fit_and_come_from_the_right_player_are_taken()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        int annsView = ann.Client.NewViewId(_ => false), bensView = ben.Client.NewViewId(_ => false);
        // Ben's game would send anything.
        foreach (var types in new Type[][] { [], [typeof(string)], [typeof(Vector3)], [typeof(int)] })
            foreach (string name in new[] { "Say", "Move", "Rule", "Format" })
                ben.Client.Calls.Accept(name, From.Anyone, types);

        var tries = new (int View, string Name, object[] Arguments, bool IsTaken)[]
        {
            (bensView, "Move", [Vector3.One], true),
            (annsView, "Move", [Vector3.One], false),
            (sceneView, "Move", [Vector3.One], false),
            (bensView, "Move", [1], false),
            (sceneView, "Say", ["hi"], true),
            (sceneView, "Say", [], false),
            (sceneView, "Rule", [], false),
            (sceneView, "Format", [], false),
            (0, "Say", ["hi"], false),
        };
        foreach (var (view, name, arguments, isTaken) in tries)
        {
            ann.Told.Clear();
            ann.Problems.Clear();
            party.ServiceLog.Clear();
            party.Run(1.1);
            ben.Client.Call(view, name, To.Others, arguments);
            party.Run(0.1);
            Assert.Equal(isTaken ? 1 : 0, ann.Told.Count);
            Assert.Equal(isTaken ? 0 : 1, ann.Problems.Count + party.ServiceLog.Count);
        }
        ben.Client.Call(bensView, "Move", To.All, new Vector3(float.NaN, 0, 0));
        Assert.DoesNotContain(ben.Told, line => line.Contains("NaN"));
    }

    [Fact]
    public void States_of_views_that_belong_to_others_are_dropped()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        int annsView = ann.Client.NewViewId(_ => false), bensView = ben.Client.NewViewId(_ => false);
        ann.Told.Clear();
        ben.Told.Clear();
        ben.Client.SendStream(annsView, 0, [1]);
        ben.Client.SendStream(sceneView, 0, [2]);
        ben.Client.SendStream(bensView, 0, [3]);
        ann.Client.SendStream(sceneView, 0, [4]);
        party.Run(0.1);
        Assert.Equal([$"state {bensView}.0 03"], ann.Told);
        Assert.Equal([$"state {sceneView}.0 04"], ben.Told);
    }

    [Fact]
    public void A_pause_holds_back_the_room_but_not_the_lobby_and_a_failing_game_stops_nothing()
    {
        using var party = new Party();
        var (ann, ben) = (party.NewGuestInRoom("Ann"), party.NewGuestInRoom("Ben"));
        ben.Told.Clear();
        ben.Client.IsPaused = true;
        ann.Client.Call(sceneView, "Say", To.Others, "1");
        ann.Client.Room!.Properties.Set("PVPSTATE", 1);
        var cat = party.NewGuestInRoom("Cat");
        cat.Client.Call(sceneView, "Say", To.Others, "2");
        party.Run(30);
        Assert.Empty(ben.Told);

        ben.Reactions["Ann: Say 1"] = () => throw new InvalidOperationException("oops");
        ben.Reactions["Cat came"] = () => ben.Client.IsPaused = true;
        ben.Client.IsPaused = false;
        party.Run(0.1);
        Assert.Equal(["Ann: Say 1", "room PVPSTATE=1", "Cat came"], ben.Told);
        Assert.Contains("oops", Assert.Single(ben.Problems));

        ben.Client.IsPaused = false;
        ann.Client.Call(sceneView, "Say", To.Others, "3");
        party.Run(0.1);
        Assert.Equal(["Cat: Say 2", "Ann: Say 3"], ben.Told.Skip(3));

        ben.Client.IsPaused = true;
        ben.Client.LeaveRoom();
        party.Run(0.1);
        Assert.Equal("lobby joined", ben.Told[^2]);
    }

    [Fact]
    public void Views_are_written_at_the_true_rate_also_by_a_player_alone()
    {
        using var party = new Party();
        var ann = party.NewGuest("Ann");
        int writes = 0;
        ann.WritesStreams = () => writes++;
        ann.Client.OfflineMode = true;
        party.Run(60);
        Assert.InRange(writes, 599, 601);
    }
}
