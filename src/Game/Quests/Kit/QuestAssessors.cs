namespace PexloGames;

/// <summary>Chooses the species for a daily objective to evolve a dinosaur: one that the player has and that can evolve.</summary>
public static class EvolveQuestAssessor
{
    public static Species? ChooseSpecies() => CharLevelQuestAssessor.ChooseAmong(HabitatManager.Instance.HasDinoOfSpeciesThatCanEvolve);
}

/// <summary>Chooses the species for a daily objective to feed a dinosaur.</summary>
public static class CharLevelQuestAssessor
{
    public static Species? ChooseSpecies() => ChooseAmong(HabitatManager.Instance.HasDinoOfSpeciesThatCanLevel);

    internal static Species? ChooseAmong(Predicate<Species> isFit) =>
        Enum.GetValues<Species>().Where(species => isFit(species)).ToArray() is { Length: > 0 } fit ? fit[Chance.Range(0, fit.Length)] : null;
}
