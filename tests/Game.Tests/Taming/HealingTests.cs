namespace PexloGames.Tests;

public class HealingTests
{
    [Fact]
    public void Medicine_heals_the_ridden_dinosaur_and_is_used_up()
    {
        using var game = GameHost.InBase();
        var (dino, record) = Ride(game);
        var medicine = game.Do(() => DinoHealer.Medicines[0]);
        int had = medicine.Amount;
        Assert.True(had > 0);

        game.Player.Press(Key.Digit4);
        Assert.Equal(had, medicine.Amount); // it is in good health

        game.Do(() => record.CurrentHealth = 1);
        game.Player.Press(Key.Digit4);
        Assert.Equal(had - 1, medicine.Amount);
        Assert.Equal(1 + MathF.Round(0.8f * record.Stats.TotalHealth), record.CurrentHealth, 1f);

        game.Player.Press(Key.Digit4); // too soon
        Assert.Equal(had - 1, medicine.Amount);

        // Simpler medicine does half as much, better medicine twice.
        game.Do(() => record.CurrentEvolutionLevel = 2);
        Assert.Equal(0.4f, game.Do(() => DinoHealer.GetHealingAmount(0, record)) / record.Stats.TotalHealth, 0.001f);
        Assert.Equal(1.6f, game.Do(() => DinoHealer.GetHealingAmount(2, record)) / record.Stats.TotalHealth, 0.001f);
        Assert.True(dino.IsAlive);
    }

    [Theory]
    [InlineData(500, 600, 167)]
    [InlineData(500, 10, 3)]
    [InlineData(15250, 10, 5)]
    [InlineData(30000, 72000, 30000)]
    public void Big_dinosaurs_recover_more_slowly(float health, float seconds, int expected) => Assert.Equal(expected, HPRegen.PerTime(health, seconds));

    static (Dino, PlayerDino) Ride(GameHost game)
    {
        var dino = game.Do(() =>
        {
            PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/TriceratopsA")!, 5, 1, -1, false));
            var made = DinoSpawner.SpawnOnline(record, Game.LocalRider!, Game.LocalRider!.Object.Position, Quaternion.Identity);
            Game.LocalRider!.MountInstant(made);
            return made;
        });
        game.Run(1);
        return (dino, (PlayerDino)dino.dinoBlueprint!);
    }
}
