using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

/// <summary>Strangers were in the room first, and mean no good.</summary>
public sealed class StrangerTests : IDisposable
{
    readonly ServiceHost service = new();
    readonly List<GameHost> strangers = [], players = [];

    public void Dispose()
    {
        foreach (var game in (GameHost[])[.. players, .. strangers]) game.Dispose();
        service.Dispose();
    }

    GameHost[] All => [.. players, .. strangers];

    /// <summary>They found a room for team matches, and do nothing there.</summary>
    void LetStrangersWait(int count, Dictionary<string, object?> properties)
    {
        for (int i = 0; i < count; i++)
        {
            var stranger = new GameHost(service: service);
            strangers.Add(stranger);
            stranger.Do(static () => Net.Connect("2.00"));
            Together.RunUntil(() => stranger.Do(static () => Net.InLobby), All);
            stranger.Do(() =>
            {
                var options = new SceneNetProperties(SceneNames.JUNGLE_SCENE, RoomType.TeamPvP).GetRoomOptions();
                if (strangers.Count > 1) Net.JoinRoom("Trap");
                else Net.CreateRoom("Trap", options with { Properties = options.Properties.Concat(properties).ToDictionary() });
            });
            Together.RunUntil(() => stranger.Do(static () => Net.InRoom), All);
        }
    }

    GameHost Enter(string name)
    {
        var game = GameHost.InBase(service, name);
        players.Add(game);
        game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        Together.RunUntil(() => game.Do(static () => !SceneLoader.loadingScene && NetworkRoomInfo.IsTeamPvPRoom && Net.InRoom), All);
        return game;
    }

    static bool IsFighting(GameHost game) => game.Do(static () => TeamPvPManager.Instance!.MatchState == MatchStates.MatchIsRunning);

    [Theory]
    [InlineData(1e9, 3), InlineData(1e300, 1), InlineData(-1e300, 2), InlineData(0, 0), InlineData(1e9, 99)]
    public void Whatever_the_first_room_says_and_however_many_wait_there_a_match_begins(double end, int state)
    {
        LetStrangersWait(5, new() { [MATCH_END_TIME] = end, [PVP_STATE] = state, ["onescore"] = int.MaxValue, ["twoscore"] = -5 });
        var ann = Enter("Ann");
        Assert.Equal("Trap", ann.Do(static () => Net.Room!.Name));
        Together.Run(30, All);
        Assert.True(IsFighting(ann));
        Assert.Equal((0, 0), ann.Do(static () => (TeamPvPManager.Instance!.GetTeamScore(TeamNumber.one), TeamPvPManager.Instance.GetTeamScore(TeamNumber.two))));
    }

    /// <summary>The service can't tell them from players: they are more, and move.</summary>
    [Fact]
    public void Whoever_doubts_the_master_in_vain_meets_the_others_elsewhere()
    {
        LetStrangersWait(6, []);
        foreach (var stranger in strangers)
            stranger.Do(static () => GameLoop.MessagesDue.Add(static () => Net.Session.Client.SendStream(Net.LocalPlayer.Number * 4096 + 1, 0, [1])));
        var (ann, bob) = (Enter("Ann"), Enter("Bob"));
        Together.Run(45, All);
        Assert.Equal(ann.Do(static () => Net.Room!.Name), bob.Do(static () => Net.Room!.Name));
        Assert.NotEqual("Trap", ann.Do(static () => Net.Room!.Name));
        Assert.All(players, game => Assert.True(IsFighting(game)));
        Assert.NotEqual(ann.Do(static () => Net.LocalPlayer.GetTeam()), bob.Do(static () => Net.LocalPlayer.GetTeam()));
    }

    /// <summary>He is there and names a time, only always a later one.</summary>
    [Fact]
    public void Who_puts_the_match_off_for_ever_keeps_nobody()
    {
        LetStrangersWait(3, []);
        strangers[0].Do(static () => GameLoop.MessagesDue.Add(static () =>
        {
            if (!Net.IsMaster || !Net.InRoom) return;
            Net.Room!.Properties.Set(new Dictionary<string, object?>
            {
                [PVP_STATE] = (int)MatchStates.CountdownForNewMatch,
                [MATCH_END_TIME] = Math.Floor(Net.ServiceTime) + 5 * 60 + COUNTDOWN_TO_NEXT_MATCH_LENGTH,
            });
        }));
        var ann = Enter("Ann");
        Together.Run(60, All);
        Assert.True(IsFighting(ann));
    }

    [Fact]
    public void A_master_who_begins_anew_all_the_time_holds_nobody_at_his_starting_place()
    {
        LetStrangersWait(1, []);
        var (ann, stranger) = (Enter("Ann"), strangers[0]);
        int turn = 0, number = ann.Do(static () => Net.LocalPlayer.Number), match = ann.Do(static () => TeamPvPManager.Instance!.netView!.ViewId);
        stranger.Do(() => GameLoop.MessagesDue.Add(() =>
        {
            if (++turn % 3 != 0) return;

            Net.Room!.Properties.Set(new Dictionary<string, object?> { [MATCH_END_TIME] = Net.ServiceTime + 60, [PVP_STATE] = 1 + turn / 3 % 3 });
            Net.Session.Client.Call(match, nameof(TeamPvPManager.ChangeTeam), To.Others, number, 1 + turn / 3 % 2);
        }));
        Together.Run(2, All);
        var place = ann.Do(static () => Game.LocalRider!.joyPawn.Object.Position + new Vector3(30, 0, 0));
        ann.Do(() => Game.LocalRider!.joyPawn.MoveTo(place));
        Together.Run(3, All);
        Assert.False(ann.Do(static () => Net.IsMaster || Net.Room!.Name != "Trap"));
        Assert.InRange(ann.Do(() => Vector3.Distance(place with { Y = 0 }, Game.LocalRider!.joyPawn.Object.Position with { Y = 0 })), 0, 5);
    }

    /// <summary>Each of these builds something anew, or waits for what never comes.</summary>
    [Fact]
    public void Who_says_the_same_thing_all_the_time_costs_the_others_little()
    {
        players.Add(GameHost.InBase(service, "Ann"));
        players.Add(GameHost.InBase(service, "Bob"));
        var (ann, bob) = (players[0], players[1]);
        Together.Run(6, All); // her machine slept while his game began, and has to learn the time
        int companions = 0;
        string name = ann.Do(static () => Assets.Templates(CompanionManager.RESOURCE_PATH).Select(static one => one.Get<Companion>()).First(static one => one is not null)!.nickname);
        var seen = new HashSet<Companion>();
        bob.Do(() => GameLoop.MessagesDue.Add(() => Game.LocalRider!.battleEntity.NetView!.Call(nameof(BattleEntity.SpawnCompanionRPC), To.Others, name)));
        for (int i = 0; i < 300; i++)
        {
            Together.Run(1 / 60f, All);
            foreach (var one in ann.Do(static () => Objects.All<Companion>().ToArray()))
                if (seen.Add(one)) companions++;
        }
        Assert.InRange(companions, 1, 30);
    }

    [Fact]
    public void Nobody_eats_who_is_not_there()
    {
        var ann = GameHost.InBase(service, "Ann");
        players.Add(ann);
        ann.Travel(SceneNames.JUNGLE_SCENE, RoomType.Survival);
        Together.RunUntil(() => ann.Do(static () => Pickup.IsAny), All);
        int[] food = ann.Do(static () => Objects.All<Pickup>().Select(static one => one.netView!.ViewId).ToArray());
        var (room, spawner) = ann.Do(static () => (Net.Room!.Name, PickupSpawner.Instance!.netView!.ViewId));

        var stranger = new GameHost(service: service);
        strangers.Add(stranger);
        stranger.Do(static () => Net.Connect("2.00"));
        Together.RunUntil(() => stranger.Do(static () => Net.InLobby), All);
        stranger.Do(() => Net.JoinRoom(room));
        Together.RunUntil(() => stranger.Do(static () => Net.InRoom), All);
        foreach (int one in food) stranger.Do(() => Net.Session.Client.Call(spawner, nameof(PickupSpawner.TakePickupRPC), Net.Master, one));
        Together.Run(1, All);
        Assert.Equal(food.Length, ann.Do(static () => Objects.All<Pickup>().Count()));
    }

    [Fact]
    public void Numbers_that_nobody_can_have_are_not_believed()
    {
        players.Add(GameHost.InBase(service, "Bob"));
        players.Add(GameHost.InBase(service, "Ann"));
        var (bob, ann) = (players[0], players[1]); // he is master, and writes what he likes
        Together.Run(1, All);
        int view = bob.Do(static () => Net.LocalPlayer.Number * 4096 + 99);
        bob.Do(() => NetInstantiateManager.instance!.netView!.Call(nameof(NetInstantiateManager.NetworkInstantiateRPC), To.Others,
            CharacterDataContainer.GetCharacterData(3).prefab.Path, new Vector3(1e30f), new Quaternion(1e30f, 0, 0, 1e30f), new[] { view }, Net.LocalPlayer.Number));
        foreach (object told in (object[])[int.MaxValue, -1, double.MaxValue, "a", 0, Vector3.One])
        {
            bob.Do(() => Net.LocalPlayer.Properties.Set(
                new Dictionary<string, object?> { [Teams.ScoreKey] = told, [Teams.TeamKey] = told, [RiderNetworking.NET_PROPERTY_RANK] = told }));
            Together.Run(0.5f, All);
            ann.Do(() =>
            {
                var player = Net.Players[0];
                Assert.Equal(told, player.Properties[Teams.ScoreKey]);
                Assert.Equal((0, TeamNumber.none, 1), (player.GetScore(), player.GetTeam(), RiderNetworking.RankOf(player)));
            });
        }
        Assert.InRange(ann.Do(() => NetView.Find(view)!.Object.Position.Length()), 0, 1000);
    }
}
