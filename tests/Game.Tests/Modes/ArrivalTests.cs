namespace PexloGames.Tests;

/// <summary>Six with large dinosaurs who are put somewhere in the same moment, when no game knows yet where the others will stand.</summary>
public sealed class ArrivalTests : IDisposable
{
    static readonly string[] kinds = ["BrontosaurusA", "Trex", "Spinosaurus", "TriceratopsA", "StegosaurusA", "BrontosaurusB"];

    readonly Match match = new();

    public void Dispose() => match.Dispose();

    [Fact]
    public void Whoever_travels_wakes_up_or_begins_a_match_with_others_stands_beside_them()
    {
        foreach (string kind in kinds) match.NewPlayer(kind).Do(() => Keeping.Give(kind).Ride());
        TravelTogether(SceneNames.JUNGLE_SCENE, RoomType.Normal);
        AllStandApart("after a journey");

        All(static () => PlayerSpawner.instance!.SendPlayerToSpawnPoint());
        match.Run(1);
        AllStandApart("after a defeat");

        TravelTogether(SceneNames.BASE_SCENE, RoomType.TeamPvP);
        AllStandApart("before a match");
        for (int round = 0; round < 4; round++)
        {
            All(static () => TeamPvPManager.Instance!.ResetLocalPvPPlayers());
            match.Run(1);
            AllStandApart("at its start");
        }
    }

    [Fact]
    public void Whom_a_late_service_brings_together_on_the_same_spot_give_way_and_who_stood_apart_stays()
    {
        foreach (string kind in kinds.Take(4)) match.NewPlayer(kind).Do(() => Keeping.Give(kind).Ride());
        var spot = match.Players[0].Do(static () => PlayerSpawner.Arrival!.Value);
        var apart = spot + new Vector3(0, 0, 25);
        match.Away(10, beginsAnew: true, before: () =>
        {
            for (int i = 0; i < match.Players.Length; i++)
            {
                var place = i == 3 ? apart : spot;
                match.Players[i].Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Spot") { Position = place }));
            }
        });
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => Objects.All<Rider>().Count() == 4)));
        match.Run(3);
        AllStandApart("when they meet");
        Assert.InRange(Stroll.Distance(spot, PlaceOf(match.Players[0])), 0, 1);
        Assert.InRange(Stroll.Distance(apart, PlaceOf(match.Players[3])), 0, 1);

        // Whoever has gone up to his friend himself stays there when somebody else comes.
        match.Players[1].Do(() => PlayerSpawner.instance!.MovePlayerToPosition(new("Spot") { Position = spot }));
        match.Run(2);
        match.NewPlayer("Eva");
        match.Run(3);
        Assert.InRange(Stroll.Distance(spot, PlaceOf(match.Players[1])), 0, 1);
    }

    [Fact]
    public void Who_reads_a_page_when_somebody_turns_up_in_him_gives_way_afterwards()
    {
        foreach (string kind in kinds.Take(2)) match.NewPlayer(kind).Do(() => Keeping.Give(kind).Ride());
        var spot = match.Players[0].Do(static () => PlayerSpawner.Arrival!.Value);
        match.Away(10, beginsAnew: true, before: () => All(() =>
        {
            PlayerSpawner.instance!.MovePlayerToPosition(new("Spot") { Position = spot });
            MainSceneUIManager.Instance!.ChangeView(ViewNames.Settings);
        }));
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => Objects.All<Rider>().Count() == 2)));
        match.Run(3);
        All(static () => MainSceneUIManager.Instance!.ChangeView(ViewNames.Follow));
        match.Run(2);
        AllStandApart("after they have read");
    }

    [Fact]
    public void In_a_full_room_whoever_finds_his_places_taken_stands_on_a_free_one()
    {
        var game = match.NewPlayer("Ann");
        string room = game.Do(static () => Net.Room!.Name);
        for (int guest = 0; guest < 11; guest++) match.NewGuest(room);
        match.RunUntil(() => game.Do(static () => Net.Players.Count == 12));
        var (there, own) = game.Do(static () =>
        {
            var stage = Objects.Named("Landing stage")!;
            var there = DinoSpawner.SpawnAIDino(Keeping.Wild("TriceratopsA", level: 1), null, stage.Position, Quaternion.Identity, true, isOwnedByPlayer: false);
            PlayerSpawner.instance!.MovePlayerBeside(stage);
            return (Footprint.Of(there.Object), Footprint.Of(Game.CurrentMountedDino!.Object));
        });
        Assert.True(own.GapTo(there, out _) > 0);
    }

    [Fact]
    public void Friends_who_stand_close_together_stay_there_when_somebody_else_comes()
    {
        foreach (string kind in kinds.Take(2)) match.NewPlayer(kind).Do(() => Keeping.Give(kind).Ride());
        match.Run(2);
        var beside = PlaceOf(match.Players[0]) + new Vector3(-1.5f, 0, 2);
        match.Players[1].Do(() => Game.LocalRider!.joyPawn.MoveTo(beside));
        match.Run(1);
        match.NewPlayer("Cid");
        match.Run(2);
        Assert.InRange(Stroll.Distance(beside, PlaceOf(match.Players[1])), 0, 0.5f);
    }

    static Vector3 PlaceOf(GameHost game) => game.Do(static () => Game.LocalRider!.Object.Position);

    void All(Action deed)
    {
        foreach (var game in match.Players) game.Do(deed);
    }

    void TravelTogether(string scene, RoomType roomType)
    {
        All(() => SceneLoader.PrepareAndLoadNewScene(new(scene), roomType));
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => !SceneLoader.loadingScene)));
        match.Run(0.7f);
    }

    void AllStandApart(string when)
    {
        var bodies = match.Players.Select(static game => game.Do(static () => Footprint.Of(Game.CurrentMountedDino!.Object))).ToArray();
        for (int i = 0; i < bodies.Length; i++)
            for (int other = 0; other < i; other++)
                Assert.True(bodies[i].GapTo(bodies[other], out _) > 0, $"{kinds[i]} stands in {kinds[other]} {when}");
    }
}
