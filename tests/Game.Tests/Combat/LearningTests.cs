namespace PexloGames.Tests;

public class LearningTests
{
    [Fact]
    public void The_owner_spends_points_one_by_one_and_may_start_over()
    {
        using var game = GameHost.InBase();
        game.Do(() => Keeping.Saddle("TriceratopsA", level: 3));
        game.Run(1);
        game.Player.Press(Key.K);
        game.Run(1);
        game.Player.Click("Learning/Talents/Second");
        game.Player.Click("Learning/Learn");
        game.Player.Click("Learning/Learn");
        Assert.Equal((1, 2), Shield(game)); // a double tap is one

        game.Do(static () => Time.Scale = 0); // as in a lesson
        game.Run(0.3f);
        game.Player.Click("Learning/Learn");
        game.Run(0.3f);
        game.Player.Click("Learning/Learn");
        Assert.Equal((2, 1), Shield(game)); // the next one needs a higher level
        game.Do(static () => Time.Scale = 1);
        Assert.True(IsLocked(game));

        game.Do(() =>
        {
            while (Game.LocalDinoBattleEntity!.Talents[1].RequiredUnitLevelToIncrease() <= DifficultyCurves.MAX_DINO_LEVEL)
                Game.LocalDinoBattleEntity.Talents[1].LevelUp();
            Objects.First<UIAbilityWindow>()!.RefreshUI();
        });
        Assert.False(IsLocked(game)); // nothing is left to learn

        var gift = game.Do(() => Game.LocalDinoBattleEntity!.Spells.First(static spell => spell.IsSuper));
        game.Do(() =>
        {
            gift.LevelUp();
            Objects.First<UIAbilityWindow>()!.RefreshUI();
        });
        Assert.Equal("0", game.Do(() => Objects.First<UIAbilityWindow>()!.pointsRemainingText.text)); // nobody owes points for a gift
        game.Player.Click("Learning/Forget");
        Assert.Equal((0, 2), Shield(game));
        Assert.Equal(1, gift.Level); // it could not learn it again yet

        game.Do(static () => ((PlayerDino)Game.CurrentMountedDino!.dinoBlueprint!).LevelUp(1)); // an enemy has bled to death meanwhile
        Assert.Equal("3", game.Do(static () => Objects.First<UIAbilityWindow>()!.pointsRemainingText.text));
    }

    [Fact]
    public void A_spell_that_is_forgotten_while_it_lasts_ends_in_its_time()
    {
        using var game = GameHost.InBase();
        var fighter = game.Do(static () => Keeping.Saddle("VelociraptorA", level: 6).battleEntity!);
        var zeal = fighter.Spells[0];
        game.Do(() =>
        {
            zeal.LevelUp();
            fighter.UseAbility(zeal, fighter);
        });
        game.Frames(2);
        Assert.IsType<Zeal>(fighter.CurrentSpell);
        game.Do(fighter.ResetAbilities);
        game.Run(1.5f);
        Assert.Null(fighter.CurrentSpell);
    }

    static bool IsLocked(GameHost game) => game.Do(() => Objects.First<UIAbilityWindow>()!.talentThumbs[1].LockParent.ActiveSelf);
    static (int, int) Shield(GameHost game) => game.Do(() => (Game.LocalDinoBattleEntity!.Talents[1].Level, Game.LocalDinoBattleEntity.AbilityPoints));
}
