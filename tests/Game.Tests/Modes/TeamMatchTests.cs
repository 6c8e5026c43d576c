using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

public sealed class TeamMatchTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    static TeamPvPManager Manager(GameHost game) => game.Do(() => TeamPvPManager.Instance!);

    [Fact]
    public void Two_players_fight_a_whole_match_and_go_home()
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", kind: 5));
        foreach (var game in match.Players) match.Travel(game, RoomType.TeamPvP);
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        Assert.NotEqual(Manager(ann).localPlayersTeam, Manager(bob).localPlayersTeam);
        Assert.Equal(his.GetMaxHP(), his.GetHP());

        match.RunUntil(() => match.Players.All(game => Manager(game).MatchState == MatchStates.MatchIsRunning));
        match.Run(1);
        var copy = Match.Copy(his, ann);
        Assert.Equal((his.GetMaxHP(), his.Level, "Bob"), (copy.GetMaxHP(), copy.Level, ann.Do(() => copy.Nickname)));
        Assert.True(ann.Do(() => hers.IsEnemy(copy)));

        bob.Do(() => his.ApplyDamage(Match.Copy(hers, bob), 100000));
        match.Run(1);
        foreach (var game in match.Players)
        {
            var manager = Manager(game);
            int hersTeam = game.Do(() => manager.GetTeamScore(Manager(ann).localPlayersTeam));
            Assert.Equal((1, 0), (hersTeam, game.Do(() => manager.GetTeamScore(Manager(bob).localPlayersTeam))));
        }
        match.RunUntil(() => bob.Do(() => !his.IsDead));

        match.Travel(bob, RoomType.Normal, SceneNames.BASE_SCENE);
        match.Run(1);
        Assert.Equal(1000, bob.Do(() => Game.CurrentMountedDino?.dinoBlueprint?.CurrentHealth ?? HabitatManager.Instance.GetAllInhabitants()[0].CurrentHealth));
        Assert.Single(ann.Do(() => Manager(ann).GetPvPPlayers()));
        Assert.Equal(TeamNumber.none, Manager(bob).localPlayersTeam);
    }
}
