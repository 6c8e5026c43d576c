using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class PlayerDinoTests
{
    static void Save(int id, params (string Key, int Value)[] record)
    {
        foreach (var (key, value) in record) Keeping.Store.SetInt($"PLAYER_CHARACTER_{id}_{key}", value);
    }

    static int Saved(int id, string key) => Keeping.Store.GetInt($"PLAYER_CHARACTER_{id}_{key}", -1);

    [Fact]
    public void A_dinosaur_comes_back_as_it_was()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = new PlayerDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 10, evolution: 2)) { FacilityEntityID = 12, EvolutionPercent = 40 };
            dino.experienceBasedLeveller.AddXP(50);
            dino.SetIsSaddled(true);
            dino.CurrentHealth = 1234.9f;
            Assert.Equal(1234, Saved(12, "currentHealth"));
            Assert.True(Keeping.Store.GetBool("PLAYER_CHARACTER_12IsSaddled"));

            var again = new PlayerDino(12);
            Assert.Equal((3, 10, 2300, 2), (again.characterData.ID, again.Level, again.experienceBasedLeveller.XP, again.CurrentEvolutionLevel));
            Assert.Equal((1234, 20, 40, true), (again.CurrentHealth, again.CurrentLevelCap, again.EvolutionPercent, again.IsSaddled));
        });
    }

    [Fact]
    public void Health_keeps_its_share_of_the_total()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            Save(1, ("characterID", 3), ("Level", 10), ("currentHealth", 1100), ("CurrentTotalHealth", 2000));
            Save(2, ("characterID", 3), ("Level", 10), ("currentHealth", 7), ("CurrentTotalHealth", 0));
            Save(3, ("characterID", 3), ("Level", 10), ("currentHealth", 0), ("CurrentTotalHealth", 2200)); // the game ended while it lay beaten
            Assert.Equal((1210, 2200, 220), (new PlayerDino(1).CurrentHealth, new PlayerDino(2).CurrentHealth, new PlayerDino(3).CurrentHealth));
        });
    }

    [Theory]
    [InlineData(10, 2300, 10, 2300)]
    [InlineData(10, 2800, 10, 2700)]
    [InlineData(30, 21750, 30, 21750)]
    [InlineData(null, 300, 4, 300)]
    [InlineData(null, 99999, 30, 21750)]
    [InlineData(null, null, 1, 0)]
    public void Level_and_experience_are_read_from_new_and_old_records(int? savedLevel, int? savedXP, int level, int xp)
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            Save(1, ("characterID", 3));
            if (savedXP is { } value) Save(1, ("XP", value), ("CurrentLevelExp", value));
            if (savedLevel is { } known) Save(1, ("Level", known));

            var dino = new PlayerDino(1);
            Assert.Equal((level, xp), (dino.Level, dino.experienceBasedLeveller.XP));
            Assert.Equal(dino.Stats.TotalHealth, dino.CurrentHealth);
        });
    }

    [Theory]
    [InlineData(DinosaurIDs.TriceratopsA, 10, 1, 10, 2250)]
    [InlineData(DinosaurIDs.PteranodonA, 3, 1, 3, 185)]
    [InlineData(DinosaurIDs.TriceratopsA, 25, 2, 20, 9500)]
    public void A_tamed_dinosaur_keeps_its_level_as_far_as_its_evolution_allows(DinosaurIDs kind, int wildLevel, int evolution, int level, int xp)
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = new PlayerDino(Keeping.Wild(kind, wildLevel, evolution));
            Assert.Equal((level, xp), (dino.Level, dino.experienceBasedLeveller.XP));
            Assert.Equal(dino.characterData.CalculateTotalHealth(level), dino.CurrentHealth);
        });
    }

    [Fact]
    public void Growing_stronger_leaves_a_dinosaur_as_hurt_as_it_was()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = new PlayerDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 1));
            dino.CurrentHealth /= 2;
            dino.LevelUp(9);
            Assert.Equal((2200, 1100), (dino.Stats.TotalHealth, dino.CurrentHealth));
        });
    }

    [Fact]
    public void Whoever_lives_has_at_least_one_health()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = new PlayerDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 1)) { FacilityEntityID = 7 };
            dino.CurrentHealth = 0.4f;
            Assert.Equal(1, Saved(7, "currentHealth"));
            dino.Stats.TotalHealth *= 1.1f;
            Assert.Equal(1, dino.CurrentHealth);
        });
    }

    [Fact]
    public void The_record_of_an_unknown_species_is_never_overwritten()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            Save(1, ("characterID", 77));
            new PlayerDino(1).Save();
            Assert.Equal(77, Saved(1, "characterID"));
        });
    }
}
