namespace PexloGames.Tests;

public class DeadDinoTests
{
    [Fact]
    public void The_body_of_a_wild_dinosaur_stays_until_nobody_looks()
    {
        var meadow = new Vector3(-90, 8, -158);
        using var game = GameHost.InBase();
        var wild = game.Do(() =>
        {
            Game.LocalRider!.joyPawn.MoveTo(meadow - new Vector3(0, 0, 12));
            var record = DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 3, 1, -1, storyAIDino: true);
            return DinoSpawner.SpawnAIDino(record, null, meadow, Quaternion.Identity, worldPositionStays: true, isOwnedByPlayer: false);
        });
        int deaths = 0;
        game.Do(() => wild.OnDeath += _ => deaths++);
        game.Run(1);

        game.Do(() => wild.battleEntity!.ApplyDamage(Game.LocalRider!.CurrentBattleEntity, 1e6f));
        game.Run(10);
        Assert.Equal((true, 1), (wild.IsAlive, deaths));

        game.Do(() => GameCamera.Instance.SetOrbitalRotations(180));
        game.Run(0.5f);
        Assert.True(wild.IsAlive); // it sinks first
        game.Run(15);
        Assert.Equal((false, 1), (wild.IsAlive, deaths));
    }
}
