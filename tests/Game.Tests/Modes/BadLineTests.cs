namespace PexloGames.Tests;

/// <summary>Lost packets are sent again and hold up those behind them: to the game such a line is one that stalls and then bursts.</summary>
public sealed class BadLineTests : IDisposable
{
    readonly Match match = new();

    public void Dispose() => match.Dispose();

    void RunBadly(float seconds, Action? eachFrame = null)
    {
        const double lost = 0.05;
        for (int i = 0; i < seconds * Time.FramesPerSecond; i++)
        {
            foreach (var game in match.Players) game.Line.Delay = game.Do(() => Chance.Range(0.03f, 0.07f) + (Chance.Range(0f, 1f) < lost ? 0.2 : 0));
            match.Run(Time.FrameSeconds);
            eachFrame?.Invoke();
        }
    }

    [Fact]
    public void A_copy_keeps_up_without_jumps_and_both_games_agree_about_a_fight()
    {
        var (ann, bob) = (match.NewPlayer("Ann"), match.NewPlayer("Bob", kind: 5));
        match.Travel(ann, RoomType.TeamPvP);
        match.Travel(bob, RoomType.TeamPvP);
        match.RunUntil(() => match.Players.All(game => game.Do(() => TeamPvPManager.Instance!.MatchState == TeamMatchStateMachine.MatchStates.MatchIsRunning)));
        var (hers, his) = (Match.OwnFighter(ann), Match.OwnFighter(bob));
        var (herCopy, hisCopy) = (Match.Copy(hers, bob), Match.Copy(his, ann));
        RunBadly(1);

        List<float> speeds = [], lags = [];
        ann.Do(() => Input.Set(Key.W, true));
        RunBadly(1.5f);
        ann.Do(() => Input.Set(Key.D, true));
        var before = herCopy.Object.Position;
        RunBadly(12, () =>
        {
            speeds.Add(Vector3.Distance(before, herCopy.Object.Position) / Time.FrameSeconds);
            lags.Add(Vector3.Distance(hers.Object.Position, before = herCopy.Object.Position));
        });
        ann.Do(() => Input.Set(Key.W, false));
        ann.Do(() => Input.Set(Key.D, false));
        RunBadly(2);
        float pace = hers.Dino!.movementProfile.groundMoveSpeed;
        Assert.InRange(lags.Max(), 0, 0.6f * pace);
        Assert.InRange(speeds.Max(), 0, 2 * pace);
        Assert.InRange(speeds.Count(speed => speed < 1), 0, speeds.Count / 10);
        Assert.InRange(Vector3.Distance(hers.Object.Position, herCopy.Object.Position), 0, 0.3f);

        bob.Do(() => Game.LocalRider!.joyPawn.MoveTo(hers.Object.Position + hers.Object.Forward * 14));
        RunBadly(2);
        for (int blow = 0; blow < 4; blow++)
        {
            ann.Do(() => Game.LocalRider!.MoveToTargetAndPerformAbility(hers.BasicAttack!, hisCopy));
            bob.Do(() => Game.LocalRider!.MoveToTargetAndPerformAbility(his.BasicAttack!, herCopy));
            RunBadly(4);
        }
        Assert.True(hers.GetHP() < hers.GetMaxHP() && his.GetHP() < his.GetMaxHP());
        Assert.Equal(((int)hers.GetHP(), (int)his.GetHP()), (herCopy.GetHP(), hisCopy.GetHP()));

        bob.Do(() => his.ApplyDamage(herCopy, 100000));
        RunBadly(2);
        var team = ann.Do(() => TeamPvPManager.Instance!.localPlayersTeam);
        Assert.All(match.Players, game => Assert.Equal(1, game.Do(() => TeamPvPManager.Instance!.GetTeamScore(team))));
    }
}
