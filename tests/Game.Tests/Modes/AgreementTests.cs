namespace PexloGames.Tests;

/// <summary>Much happens to several players at once. When it is over, every game shows each of them as he is in his own.</summary>
public sealed class AgreementTests : IDisposable
{
    readonly Match match = new(withHerds: true);

    public void Dispose() => match.Dispose();

    GameHost Enter(string name, int kind, RoomType mode)
    {
        var game = match.NewPlayer(name, kind);
        match.Travel(game, mode);
        return game;
    }

    internal static int Rider(GameHost game) => game.Do(static () => Game.LocalRider!.netView!.ViewId);

    internal static string Look(GameHost seenBy, int rider) => seenBy.Do(() =>
    {
        if (NetView.Find(rider)?.Object.Get<Rider>() is not { MountedDino: { battleEntity: { } fighter } dino } found) return "nobody";

        string team = NetworkRoomInfo.IsTeamPvPRoom ? $"{found.netView!.Owner!.GetTeam()}, {found.pvpPlayer.currentScore} points" : $"{fighter.SurvivalPlayer!.points} points";
        return $"{fighter.Nickname}: {dino.characterData.AssetName} {dino.netView!.ViewId}, body {dino.dinoMeshRenderer!.Object.Name}, level {fighter.Level}, {(int)fighter.GetHP()} of {fighter.GetMaxHP()}, blocks {fighter.AsBlockable.GetBlockCount()}, "
            + $"lies {dino.animator.GetBool(AnimationManager.DEAD)}, seen {!dino.Object.IsHidden}, rider seen {found.riderAnim.Object.Layer != (int)Layers.Invisible}, {team}";
    });

    [Theory]
    [InlineData(RoomType.TeamPvP)]
    [InlineData(RoomType.Survival)]
    public void After_a_loss_a_death_and_an_exchange_all_see_each_other_as_they_are(RoomType mode)
    {
        var (ann, bob) = (Enter("Ann", 3, mode), Enter("Bob", 5, mode));
        match.Run(2);
        ann.Line.IsPulled = true;
        match.RunUntil(() => ann.Do(static () => !Net.InRoom));
        bob.Do(static () =>
        {
            var other = Keeping.Give("PteranodonA", 2);
            other.PlayAs();
        });
        ann.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).Evolve(1));
        ann.Line.IsPulled = false;
        var cid = Enter("Cid", 8, mode);
        bob.Do(static () => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 100000));
        match.Run(1);
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => Net.InRoom && Net.Players.Count == 3
            && Game.LocalDinoBattleEntity is { IsDead: false })));
        match.Run(6); // nobody sees who comes back before that

        foreach (var player in match.Players)
            foreach (var other in match.Players) Assert.Equal(Look(player, Rider(player)), Look(other, Rider(player)));
    }
}
