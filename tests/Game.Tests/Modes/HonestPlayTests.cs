using static PexloGames.TeamMatchStateMachine;

namespace PexloGames.Tests;

/// <summary>Friends fight with all that the game lets them do, on lines that stand still for up to six seconds.</summary>
public sealed class HonestPlayTests : IDisposable
{
    const int longestStall = 6 * Time.FramesPerSecond, shortestStall = Time.FramesPerSecond / 2;

    readonly Match match = new();
    readonly Dice dice = new(1);
    readonly Dictionary<GameHost, int> stalledUntil = [];

    public void Dispose() => match.Dispose();

    [Theory]
    [InlineData(RoomType.TeamPvP)]
    [InlineData(RoomType.Survival)]
    public void Nobody_refuses_what_the_game_allows_and_all_agree(RoomType mode)
    {
        foreach (int kind in (int[])[3, 5, 7]) Enter(mode, kind);
        match.RunUntil(() => match.Players.All(static game => game.Do(static () => TeamPvPManager.Instance!.MatchState is MatchStates.MatchIsRunning or MatchStates.NotInMatch)));
        match.Run(5);
        foreach (var game in match.Players) game.Do(static () => Game.LocalRider!.joyPawn.MoveTo(Objects.All<PlayerSpawnPoint>().First().Object.Position));

        for (int frame = 0; frame < 30 * Time.FramesPerSecond; frame++)
        {
            foreach (var game in match.Players)
            {
                if (dice.Roll(5 * Time.FramesPerSecond) == 0) stalledUntil.TryAdd(game, frame + shortestStall + dice.Roll(longestStall - shortestStall));
                game.Line.IsPulled = frame < stalledUntil.GetValueOrDefault(game);
                if (frame > stalledUntil.GetValueOrDefault(game) + 2 * Time.FramesPerSecond) stalledUntil.Remove(game);
                game.Line.Delay = 0.03 + 0.001 * dice.Roll(50);
                game.Do(Act);
            }
            match.Run(Time.FrameSeconds);
        }
        foreach (var game in match.Players) game.Line.IsPulled = false;
        match.Run(6);

        Assert.DoesNotContain(match.Players.SelectMany(static game => game.Log).Select(static entry => entry.Text), static text => text.StartsWith("Dropped"));
        Assert.Empty(Signs.StillWrong(Quarrels, seconds => match.Run(seconds)));
    }

    Dictionary<string, string> Quarrels()
    {
        Dictionary<string, string> wrong = [];
        foreach (var player in match.Players)
            foreach (var other in match.Players)
                if (AgreementTests.Look(player, AgreementTests.Rider(player)) is var truth && AgreementTests.Look(other, AgreementTests.Rider(player)) is var seen && seen != truth)
                    wrong[$"{AgreementTests.Rider(player)} seen by {AgreementTests.Rider(other)}"] = $"{seen} in place of {truth}";
        return wrong;
    }

    void Enter(RoomType mode, int kind)
    {
        var game = match.NewPlayer($"Rider {kind}", kind);
        game.Do(static () =>
        {
            Game.CurrentMountedDino!.dinoBlueprint!.LevelUp(9);
            foreach (var ability in Game.LocalDinoBattleEntity!.AllNonBasicAbilities())
                if (ability.CanLevelUp(Game.LocalDinoBattleEntity)) ability.LevelUp();
        });
        match.Travel(game, mode);
        game.SendHerdsAway();
    }

    /// <summary>He blocks what he can, and strikes whoever is nearest.</summary>
    void Act()
    {
        if (Game.LocalRider is not { } rider || Game.LocalDinoBattleEntity is not { IsDead: false } own) return;

        var block = own.GetAbility<Block>()!;
        if (own.CanUseAbility(block) && block.SpellSucceeded()) own.UseAbility(block, own);
        if (dice.Roll(Time.FramesPerSecond / 4) != 0) return;

        var enemy = BattleEntity.All.Where(one => one is { IsLocalEntity: false, IsDead: false, IsInitialised: true } && one.IsEnemy(own))
            .MinBy(one => Vector3.Distance(one.Position, own.Position));
        var attack = dice.OneOf([own.BasicAttack!, own.BasicAttack!, .. own.Spells]);
        if (enemy is null || attack is Block || !own.CanUseAbility(attack)) return;

        if (attack is BasicAttack bite && own.Stamina > EntityStamina.neededForHeavyAttack && Vector3.Distance(enemy.Position, own.Position) < 12)
        {
            bite.IsHeavy = true;
            own.UseAbility(bite, enemy);
        }
        else rider.MoveToTargetAndPerformAbility(attack, enemy);
    }
}
