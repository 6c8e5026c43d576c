using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

/// <summary>Who comes to a team match in an odd moment.</summary>
public sealed class TakingPartTests : IDisposable
{
    const float wounded = 300;

    readonly Match match = new();

    public void Dispose() => match.Dispose();

    static TeamPvPManager Manager(GameHost game) => game.Do(static () => TeamPvPManager.Instance!);

    GameHost Enter(string name, int kind)
    {
        var game = match.NewPlayer(name, kind);
        match.Travel(game, RoomType.TeamPvP);
        return game;
    }

    void RunUntil(MatchStates state) => match.RunUntil(() => match.Players.All(game => Manager(game).MatchState == state));

    static TeamNumber SideOf(GameHost game) => game.Do(static () => Objects.All<PlayerSpawnPoint>().Where(static point => point.roomType == RoomType.TeamPvP)
        .MinBy(static point => Stroll.Distance(point.Object.Position, Game.LocalRider!.Object.Position))!.team);

    /// <summary>Among the enemies, and hurt.</summary>
    static void GetIntoTrouble(GameHost game) => game.Do(static () =>
    {
        var enemies = Objects.All<PlayerSpawnPoint>().First(static point => point.roomType == RoomType.TeamPvP && point.team == TeamPvPManager.Instance!.enemyTeam);
        Game.LocalRider!.joyPawn.MoveTo(enemies.Object.Position);
        Game.LocalDinoBattleEntity!.CurrentHealth = wounded;
    });

    [Theory]
    [InlineData("was cut off while it was counted down")]
    [InlineData("comes from another room")]
    public void Who_has_missed_the_beginning_begins_like_everybody_else(string how)
    {
        GameHost ann = Enter("Ann", 3), bob = Enter("Bob", 5);
        Enter("Cid", 7);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        if (how == "comes from another room")
        {
            GetIntoTrouble(bob);
            bob.Do(static () => Net.LeaveRoom());
            match.RunUntil(() => ann.Do(static () => Net.Players.Count == 2));
        }
        else
        {
            ann.Do(static () => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime));
            RunUntil(MatchStates.CountdownForNewMatch);
            match.Run(1);
            GetIntoTrouble(bob);
            match.Pause(bob, 14);
        }
        match.RunUntil(() => bob.Do(static () => !Net.OfflineMode && Net.Players.Count == 3));
        match.Run(2);
        var his = Match.OwnFighter(bob);
        Assert.Equal((MatchStates.MatchIsRunning, his.GetMaxHP(), Manager(bob).localPlayersTeam), (Manager(bob).MatchState, his.GetHP(), SideOf(bob)));
    }

    /// <param name="isBeaten">As he goes offline. Then he begins anew, but not among the enemies.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_was_away_from_the_keys_goes_on_where_he_stood(bool isBeaten)
    {
        GameHost ann = Enter("Ann", 3), bob = Enter("Bob", 5);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        var before = bob.Do(static () =>
        {
            Game.LocalDinoBattleEntity!.CurrentHealth = wounded;
            Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(1);
            return (TeamPvPManager.Instance!.localPlayersTeam, Game.LocalRider!.Object.Position);
        });
        if (isBeaten) bob.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(null, 100000));
        match.RunUntil(() => bob.Do(static () => Net.OfflineMode && Net.InRoom));
        match.Run(14); // alone, he has a countdown of his own
        bob.Do(static () => Objects.First<InactivityTimer>()!.SetInactiveNotificationTime(200));
        bob.Player.Press(Key.F12);
        match.RunUntil(() => ann.Do(static () => Net.Players.Count == 2));
        match.Run(2);
        var his = Match.OwnFighter(bob);
        Assert.Equal((before.localPlayersTeam, before.localPlayersTeam, isBeaten ? his.GetMaxHP() : wounded), (Manager(bob).localPlayersTeam, SideOf(bob), his.GetHP()));
        if (!isBeaten) Assert.InRange(bob.Do(() => Stroll.Distance(before.Position, Game.LocalRider!.Object.Position)), 0, 1);
    }

    /// <summary>They do not know of each other, and choose the same team.</summary>
    [Fact]
    public void Two_who_come_together_stand_each_on_his_own_side()
    {
        Enter("Ann", 3);
        Enter("Bob", 5);
        RunUntil(MatchStates.MatchIsRunning);
        GameHost[] both = [match.NewPlayer("Cid", 7), match.NewPlayer("Dan", 8)];
        foreach (var game in both) game.Do(static () => SceneLoader.PrepareAndLoadNewScene(new(SceneNames.JUNGLE_SCENE), RoomType.TeamPvP));
        match.RunUntil(() => both.All(static game => game.Do(static () => !SceneLoader.loadingScene)));
        match.Run(1);
        Assert.Equal([TeamNumber.one, TeamNumber.two], both.Select(static game => Manager(game).localPlayersTeam).Order());
        Assert.Equal(both.Select(static game => Manager(game).localPlayersTeam), both.Select(SideOf));
    }
}
