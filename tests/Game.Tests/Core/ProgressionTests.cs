namespace PexloGames.Tests;

public class ProgressionTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, 2)]
    [InlineData(5, 3)]
    [InlineData(10, 5)]
    [InlineData(27, 6)]
    [InlineData(30, 7)]
    [InlineData(60, 8)]
    [InlineData(1440, 14)]
    public void Waiting_can_be_skipped_for_gems(float minutes, int gems) => Assert.Equal(gems, DifficultyCurves.CalcGemSkipCost(minutes));

    [Theory]
    [InlineData(9, 1)]
    [InlineData(19, 1)]
    [InlineData(20, 2)]
    [InlineData(33, 3)]
    public void Evolutions_come_with_the_rank(int rank, int evolution) => Assert.Equal(evolution, DifficultyCurves.GetEvolutionLevelForPlayerLevel(rank));

    [Fact]
    public void Every_level_gives_food_when_it_is_beaten()
    {
        using var game = new GameHost();
        Assert.Equal(DifficultyCurves.MAX_DINO_LEVEL, game.Do(() => DinoLevelProgressionData.Instance.BaseFoodPerDinoKilledByLevel.Count));
    }

    [Theory]
    [InlineData(0.5f, 1, true)]
    [InlineData(30, 10, false)]
    [InlineData(31, 11, false)]
    [InlineData(90, 30, false)]
    [InlineData(91, 30, true)]
    public void Strength_makes_the_level_of_a_wild_dinosaur(float strength, int level, bool isMistake)
    {
        using var game = new GameHost();
        if (isMistake) game.Expect("invalid strength value");
        Assert.Equal(level, game.Do(() => StrengthCalculator.CalculateLevelFromStrength(strength, 7)));
    }
}
