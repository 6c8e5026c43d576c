using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class EvolutionTests
{
    static Supply Food => SupplyContainer.Instance.Meat;

    [Fact]
    public void A_beginners_dinosaur_evolves_after_its_first_meal()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var dino = new PlayerDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 10));
            Food.Initialize(150);
            OnEvolutionChangedData? told = null;
            dino.OnEvolutionChanged.Add(change => told = change);

            Assert.True(dino.TryToEvolve());
            Assert.Equal((2, 20, 0, 50), (dino.CurrentEvolutionLevel, dino.CurrentLevelCap, dino.EvolutionPercent, Food.Amount));
            Assert.Equal((2, 1, false), (told!.NewEvolution, told.PreviousEvolution, told.ReachedMaxEvolution));
        });
    }

    [Fact]
    public void Later_it_takes_several()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            OversightModel.Instance.PlayerXpBank.DevSetPlayerLevel(3);
            var dino = new PlayerDino(Keeping.Wild(DinosaurIDs.TriceratopsA, level: 10));
            Food.Initialize(100);

            Assert.False(dino.TryToEvolve());
            Assert.InRange(dino.EvolutionPercent, 10, 29);
            Assert.Equal(0, Food.Amount);

            int percent = dino.EvolutionPercent;
            Assert.False(dino.TryToEvolve());
            Assert.Equal(percent, dino.EvolutionPercent);
        });
    }

    [Fact]
    public void When_one_thing_is_missing_nothing_is_taken()
    {
        using var game = Keeping.Game();
        game.Expect("Not enough supply to evolve");
        game.Do(() =>
        {
            var (food, gems) = (SupplyContainer.Instance.Meat, SupplyContainer.Instance.Gems);
            var step = new EvolutionRequirements();
            step.supplyRequirements[food] = 50;
            step.supplyRequirements[gems] = 21;

            Assert.False(step.RequirementsMet());
            Assert.False(step.UseRequirements(static () => Assert.Fail("It was not paid")));
            Assert.Equal((50, 20), (food.Amount, gems.Amount));
        });
    }
}
