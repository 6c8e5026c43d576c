namespace PexloGames.Tests;

public class ThreatTests
{
    [Theory]
    [InlineData("Herbivore", 3, "Herbivore", 5, ThreatReaction.None)]
    [InlineData("Herbivore", 3, "Carnivore", 5, ThreatReaction.Flee)]
    [InlineData("Herbivore", 3, "Carnivore", 3, ThreatReaction.MonitorAttack)]
    [InlineData("Herbivore", 3, "Carnivore", 1, ThreatReaction.MonitorAttack)]
    [InlineData("Carnivore", 1, "Carnivore", 5, ThreatReaction.Flee)]
    [InlineData("Carnivore", 1, "Herbivore", 5, ThreatReaction.MonitorAttack)]
    [InlineData("Carnivore", 3, "Herbivore", 3, ThreatReaction.Attack)]
    [InlineData("Carnivore", 3, "Carnivore", 1, ThreatReaction.Attack)]
    [InlineData("Herbivore", 3, "Herbivore", 5, ThreatReaction.Attack, 2)]
    [InlineData("Carnivore", 1, "Carnivore", 5, ThreatReaction.Attack, 2)]
    [InlineData("Herbivore", 3, "Herbivore", 5, ThreatReaction.Attack, 1, false, true)]
    [InlineData("Carnivore", 1, "Carnivore", 5, ThreatReaction.Flee, 1, false, true)]
    [InlineData("Herbivore", 3, "Herbivore", 5, ThreatReaction.MonitorAttack, 2, true)]
    [InlineData("Carnivore", 1, "Carnivore", 5, ThreatReaction.Attack, 1, true)]
    public void Diet_size_and_age_decide_who_flees_and_who_attacks(string diet, int size, string otherDiet, int otherSize, ThreatReaction expected,
        int evolution = 1, bool forQuest = false, bool isRidden = false)
    {
        using var game = new GameHost();
        Assert.Equal(expected, game.Do(() => ThreatBehaviourCalculator.CalculateThreatReaction(
            new()
            {
                creaturDiet = Enum.Parse<CreatureDiet>(diet), sizeClass = size, Evolution = evolution, questCreature = forQuest,
                ForceAggression = isRidden
            },
            new() { creaturDiet = Enum.Parse<CreatureDiet>(otherDiet), sizeClass = otherSize })));
    }
}
