using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class DefeatTests
{
    [Fact]
    public void Its_picture_in_the_index_does_not_die_with_it()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            var own = Keeping.Give("TriceratopsA");
            own.Ride();
            MainSceneUIManager.Instance!.ChangeView(ViewNames.DinoIndex);
        });
        game.Run(2);
        game.Do(() => Game.LocalDinoBattleEntity!.ApplyDamage(Game.LocalDinoBattleEntity, 100000));
        game.Run(0.1f);
        Assert.Single(game.Do(() => Objects.All<BattleEntity>().Where(fighter => fighter.Dead).ToList()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_that_falls_beside_its_rider_is_fetched_from_home_and_lives(bool whileHeGetsOff)
    {
        using var game = GameHost.InBase();
        var own = game.Do(() =>
        {
            var record = Keeping.Give("TriceratopsA");
            return record.Ride()!;
        });
        game.Run(1);
        game.Do(() =>
        {
            if (whileHeGetsOff) Game.LocalRider!.Dismount();
            else Game.LocalRider!.DismountInstant();
        });
        game.Do(() => own.battleEntity!.ApplyDamage(own.battleEntity, 100000));
        game.Run(2);
        game.Do(() => Game.LocalRider!.Mount(own));
        Assert.Null(game.Do(() => Game.LocalRider!.MountedDino));

        game.Run(5);
        game.Do(() =>
        {
            Assert.Null(Game.CurrentOutOfHabitatDino.Alive());
            Assert.Equal(1, HabitatManager.Instance.InhabitantCount);
            var record = HabitatManager.Instance.GetAllInhabitants()[0];
            Assert.False(record.Ride()!.Dead);
        });
    }

    [Fact]
    public void A_beaten_dinosaur_sleeps_it_off_at_home_and_the_player_goes_on()
    {
        using var game = GameHost.InBase();
        game.Do(() =>
        {
            Keeping.Give("TriceratopsA");
            HabitatManager.Instance.GetAllInhabitants()[0].SetIsSaddled(true);
        });
        game.Run(1);
        var ridden = game.Do(() =>
        {
            var home = HabitatManager.Instance.builtHabitatsInScene[0];
            HabitatManager.Instance.MoveOutOfHabitat(home.Dinos[0], home, playAsWild: false);
            return Game.LocalDinoBattleEntity!;
        });
        game.Run(1);
        Assert.Same(ridden, game.Do(() => Game.LocalRider!.CurrentBattleEntity));

        Dino? told = null;
        game.Do(() =>
        {
            GameCamera.Instance.riderCameras!.walkingFreeCam.xAxis.value = 150;
            Game.LocalRider!.OnPlayerDinoKilled.Add(dino => told = dino);
            var wild = Keeping.Wild(DinosaurIDs.TriceratopsA, level: 3);
            var killer = DinoSpawner.SpawnAIDino(wild, null, ridden.Object.Position + new Vector3(0, 0, 60), Quaternion.Identity, true, isOwnedByPlayer: false);
            ridden.ApplyDamage(killer.battleEntity, 100000);
        });
        game.Run(0.1f);
        Assert.Same(ridden.Dino, told);

        game.Run(15);
        game.Do(() =>
        {
            var own = Assert.Single(HabitatManager.Instance.GetAllInhabitants());
            Assert.InRange(own.CurrentHealth / own.Stats.TotalHealth, 0.09f, 0.2f);
            Assert.Same(Game.LocalRider!.battleEntity, Game.LocalRider.CurrentBattleEntity);
            Assert.True(Game.LocalRider.joyPawn.CanMove);
            Assert.Equal(0, GameCamera.Instance.riderCameras!.walkingFreeCam.xAxis.value); // he looks ahead, and not into his own face
        });
    }
}
