using static PexloGames.CharacterDataList;

namespace PexloGames.Tests;

public class SpeciesTests
{
    [Fact]
    public void Every_species_can_be_met()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var all = CharacterDataContainer.allDinosList;
            Assert.Equal(Enum.GetValues<DinosaurIDs>(), all.Select(kind => (DinosaurIDs)kind.ID).Order());
            Assert.Equal(Enum.GetValues<Species>(), all.Select(kind => kind.species).Distinct().Order());
            Assert.All(all, kind => Assert.Equal(2, kind.evolutionRequirements.Length));
            Assert.All(all, kind => Assert.Equal(kind.HasABVariant, kind.AssetName[^1] is 'A' or 'B'));

            var descriptions = Assets.Load<SpeciesDescriptionDictionarySO>("species/Descriptions")!;
            Assert.All(Enum.GetValues<Species>(), species => Assert.NotNull(descriptions.GetValue(species)));
        });
    }

    [Fact]
    public void Health_damage_and_price_follow_from_the_species()
    {
        var kind = new CharacterData { BaseSilverCost = 7 };

        Assert.Equal((2200, 175), (kind.CalculateTotalHealth(10), kind.CalculateBaseDamage(10)));
        Assert.Equal((1400, 120), (kind.CalculateTotalHealthAI(10), kind.CalculateBaseDamageAI(10)));
        Assert.Equal(1, kind.SellPrice);
    }

    [Fact]
    public void Who_was_once_the_players_stays_unlocked()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            var kind = Keeping.Kind(DinosaurIDs.Trex);
            Assert.False(kind.Unlocked);
            Assert.False(Keeping.Store.Has("Unlocked_5"));

            kind.Unlocked = true;
            Assert.True(Keeping.Store.GetBool("Unlocked_5"));
        });
    }

    [Fact]
    public void A_species_that_nobody_knows_has_a_stand_in()
    {
        using var game = Keeping.Game();
        Assert.Equal(0, game.Do(() => CharacterDataContainer.GetCharacterData(99).ID));
        Assert.Contains(game.Log, entry => entry.Text.Contains("99"));
    }

    [Fact]
    public void A_dinosaur_fits_into_two_bytes()
    {
        using var game = Keeping.Game();
        game.Do(() =>
        {
            Assert.Equal([0x1D, 0x0A], Keeping.Wild((DinosaurIDs)17, 30, 3).Serialize());

            var (level, evolution) = (DifficultyCurves.MAX_DINO_LEVEL, DifficultyCurves.MAX_EVO_LEVEL);
            var unpacked = DinoBlueprint.CreateDinoBlueprint(Keeping.Wild((DinosaurIDs)17, level, evolution).Serialize());
            Assert.Equal((17, level, evolution), (unpacked.characterData.ID, unpacked.Level, unpacked.CurrentEvolutionLevel));
        });
    }
}
