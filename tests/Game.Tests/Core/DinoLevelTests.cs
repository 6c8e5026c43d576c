using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class DinoLevelTests
{
    static readonly int[] curve = [0, 50, 150, 300, 500];

    [Fact]
    public void A_dinosaur_stops_at_the_level_that_its_evolution_allows()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = Keeping.Wild(DinosaurIDs.TriceratopsA, level: 8);
            List<int> told = [];
            dino.OnLevelChanged.Add(change => told.Add(change.newLevel));

            dino.LevelUp(5);
            dino.LevelUp(1);
            Assert.Equal(10, dino.Level);

            dino.Evolve(1);
            dino.LevelUp(1);
            Assert.Equal([10, 11], told);
        });
    }

    [Theory]
    [InlineData(0, 1, 0, 50)]
    [InlineData(49, 1, 0, 50)]
    [InlineData(50, 2, 50, 150)]
    [InlineData(150, 3, 150, 300)]
    [InlineData(499, 4, 300, 500)]
    [InlineData(500, 5, 300, 500)]
    public void Experience_makes_the_level(int xp, int level, int lowerBound, int upperBound)
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var grown = new ExperienceBasedLeveller(0, curve);
            grown.AddXP(xp);
            foreach (var leveller in new[] { grown, new ExperienceBasedLeveller(xp, curve), new ExperienceBasedLeveller(level, xp, curve) })
            {
                Assert.Equal((level, lowerBound, upperBound), (leveller.Level, leveller.CalculateLowerXPBound(), leveller.CalculateUpperXPBound()));
                Assert.Equal(level == 5, leveller.IsAtMaxLevel);

                leveller.AddXP(1000);
                Assert.Equal((5, 500), (leveller.Level, leveller.XP));
            }
        });
    }

    [Fact]
    public void Several_levels_at_once_are_told_once_and_first()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var leveller = new ExperienceBasedLeveller(0, curve);
            List<string> told = [];
            leveller.OnLevelChanged.Add(change => told.Add($"{change.previousLevel} to {change.newLevel}"));
            leveller.OnXPChanged.Add(change => told.Add(change.LevelledUp ? "up" : "more"));

            leveller.AddXP(40);
            leveller.AddXP(160);
            Assert.Equal(["more", "1 to 3", "up"], told);
        });
    }

    [Fact]
    public void Levelling_up_lands_on_the_first_point_of_the_level_and_stops_at_the_cap()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var leveller = new ExperienceBasedLeveller(70, curve) { CurrentLevelCap = 3 };
            leveller.LevelUp(2);
            Assert.Equal((3, 150), (leveller.Level, leveller.XP));

            leveller.IncreaseLevel();
            Assert.Equal((4, 300), (leveller.Level, leveller.XP));
        });
    }

    [Fact]
    public void Experience_that_is_set_takes_the_level_along_both_ways()
    {
        using var game = new GameHost();
        game.Expect("exceeds the bounds");
        game.Do(() =>
        {
            var leveller = new ExperienceBasedLeveller(500, curve);
            leveller.SetXP(60);
            Assert.Equal((2, 60, false), (leveller.Level, leveller.XP, leveller.IsAtMaxLevel));

            leveller.SetXP(310);
            leveller.SetXP(500);
            leveller.SetXP(-1);
            Assert.Equal((4, 310, 190), (leveller.Level, leveller.XP, leveller.GetXpNeededToLevelUp()));
        });
    }
}
