using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

/// <summary>A service or a line that is away for a while takes nothing from the players, and nobody has to press anything to meet the others again.</summary>
public sealed class AwayTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    GameHost Enter(string name, int kind, RoomType mode)
    {
        var game = match.NewPlayer(name, kind);
        match.Travel(game, mode);
        return game;
    }

    void RunUntil(MatchStates state) => match.RunUntil(() => match.Players.All(game => game.Do(() => TeamPvPManager.Instance!.MatchState == state)));

    void Kill(GameHost killer, GameHost victim)
    {
        var (hunter, prey) = (Match.OwnFighter(killer), Match.OwnFighter(victim));
        victim.Do(() => prey.ApplyDamage(Match.Copy(hunter, victim), 100000));
        match.Run(1);
    }

    /// <summary>Everybody in the room with his team and his points, as one player sees them on the scoreboard.</summary>
    static string[] Standings(GameHost seenBy) => seenBy.Do(static () => (string[])
    [
        .. Net.Players.OrderBy(static player => player.Name).Select(static player =>
            $"{player.Name}, {player.GetTeam()}, {(TeamPvPManager.Instance!.TryGetPvPPlayer(player, out var fighter) ? fighter.currentScore : 0)}"),
        $"{TeamPvPManager.Instance!.GetTeamScore(TeamNumber.one)} to {TeamPvPManager.Instance.GetTeamScore(TeamNumber.two)}",
        $"own {TeamPvPManager.Instance.pvpScoreUI.killCountLabel.text}",
    ]);

    [Theory]
    [InlineData(10, false, false)]
    [InlineData(90, true, false)]
    [InlineData(75, false, true)] // longer than the service keeps her place
    public void A_team_match_goes_on_as_it_was(int seconds, bool beginsAnew, bool isOnlyAnn)
    {
        GameHost ann = Enter("Ann", 3, RoomType.TeamPvP), bob = Enter("Bob", 5, RoomType.TeamPvP), cid = Enter("Cid", 7, RoomType.TeamPvP);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(ann, bob);
        Kill(bob, cid);
        string[][] before = [.. match.Players.Select(Standings)];
        Assert.Equal(["Ann, one, 1", "Bob, two, 1", "Cid, one, 0", "1 to 1", "own 1"], before[0]);

        if (isOnlyAnn)
        {
            ann.Line.IsPulled = true;
            match.Run(seconds);
            ann.Line.IsPulled = false;
        }
        else match.Away(seconds, beginsAnew);
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => Objects.All<Rider>().Count() == 3)));
        match.Run(2);
        Assert.Equal(before, match.Players.Select(Standings));
    }

    [Fact]
    public void Who_comes_back_just_before_the_master_is_lost_gets_his_points_from_the_next_one()
    {
        GameHost ann = Enter("Ann", 3, RoomType.TeamPvP), bob = Enter("Bob", 5, RoomType.TeamPvP), cid = Enter("Cid", 7, RoomType.TeamPvP);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(cid, bob);
        string[] before = Standings(bob);
        Assert.Contains("Cid, one, 1", before);

        cid.Line.IsPulled = true;
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 2));
        ann.Line.IsPulled = true;
        cid.Line.IsPulled = false;
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 3));
        match.RunUntil(() => bob.Do(static () => Net.IsMaster && Objects.All<Rider>().Count() == 2));
        match.Run(2);
        Assert.Equal(before[1..^1], Standings(bob)[..^1]);
        Assert.Equal("own 1", Standings(cid)[^1]);
    }

    [Fact]
    public void Only_who_was_cut_off_gets_his_points_again_whatever_the_others_are_called()
    {
        GameHost ann = Enter("Ann", 3, RoomType.TeamPvP), rex = Enter("Rex", 5, RoomType.TeamPvP), bob = Enter("Bob", 7, RoomType.TeamPvP);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(rex, ann);
        rex.Line.IsPulled = true;
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 2));
        var namesake = Enter("Rex", 5, RoomType.TeamPvP);
        match.Run(1);
        Assert.Equal(0, PointsOf(namesake));

        rex.Line.IsPulled = false;
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 4));
        match.Run(1);
        match.Leave(ann); // the next master has noted the points too
        match.Run(1);
        Assert.Equal((1, 0), (PointsOf(rex), PointsOf(namesake)));

        match.Travel(rex, RoomType.Normal, SceneNames.BASE_SCENE);
        match.Travel(rex, RoomType.TeamPvP);
        match.Run(1);
        Assert.Equal((3, 0), (bob.Do(static () => Net.Players.Count), PointsOf(rex)));

        int PointsOf(GameHost game)
        {
            int number = game.Do(static () => Net.LocalPlayer.Number);
            return bob.Do(() => Net.FindPlayer(number)!.GetScore());
        }
    }

    [Fact]
    public void Who_went_on_alone_in_survival_is_among_the_others_again_with_his_points()
    {
        GameHost ann = Enter("Ann", 3, RoomType.Survival), bob = Enter("Bob", 5, RoomType.Survival);
        match.Run(1);
        ann.Do(static () => Game.LocalDinoBattleEntity!.SurvivalPlayer!.AddPoints(20, networkPointChange: true));
        match.Away(10, beginsAnew: true, before: () =>
        {
            foreach (var game in match.Players) game.Player.Click("ConnectionLost/Sheet/GoOn");
        });
        match.Run(1);
        Assert.All(match.Players, static game => Assert.True(game.Do(static () => Net.OfflineMode && NetworkRoomInfo.IsSurvivalRoom)));

        match.Run(30);
        Assert.All(match.Players, static game => Assert.Equal((false, 2), game.Do(static () => (Net.OfflineMode, Objects.All<Rider>().Count()))));
        Assert.InRange(bob.Do(static () => SurvivalPlayer.Ranking.First(static player => player.NickName == "Ann").points), 21, 25);
    }

    [Fact]
    public void Who_misses_the_end_of_a_match_begins_the_next_one_like_everybody_else()
    {
        GameHost ann = Enter("Ann", 3, RoomType.TeamPvP), bob = Enter("Bob", 5, RoomType.TeamPvP);
        RunUntil(MatchStates.MatchIsRunning);
        match.Run(1);
        Kill(bob, ann);
        bob.Line.IsPulled = true;
        match.RunUntil(() => ann.Do(static () => Net.Players.Count == 1));
        bob.Do(static () => Game.LocalDinoBattleEntity!.CurrentHealth = 1);
        ann.Do(static () => Net.Room!.Properties.Set(MATCH_END_TIME, Net.ServiceTime));
        match.Run(22);

        bob.Line.IsPulled = false;
        match.RunUntil(() => bob.Do(static () => Net.Players.Count == 2));
        match.Run(1);
        var his = Match.OwnFighter(bob);
        Assert.Equal((MatchStates.MatchIsRunning, his.GetMaxHP()), bob.Do(() => (TeamPvPManager.Instance!.MatchState, his.GetHP())));
        Assert.All(match.Players, static game => Assert.Equal(["Ann, one, 0", "Bob, two, 0", "0 to 0", "own 0"], Standings(game)));
    }
}
