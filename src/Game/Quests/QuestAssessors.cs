namespace PexloGames;

/// <summary>Which species an objective of the day may ask to evolve: one that the player has and that can.</summary>
public static class EvolveQuestAssessor
{
    public static Species? ChooseSpecies() => CharLevelQuestAssessor.ChooseAmong(HabitatManager.Instance.HasDinoOfSpeciesThatCanEvolve);
}

/// <summary>Which species it may ask to feed.</summary>
public static class CharLevelQuestAssessor
{
    public static Species? ChooseSpecies() => ChooseAmong(HabitatManager.Instance.HasDinoOfSpeciesThatCanLevel);

    internal static Species? ChooseAmong(Predicate<Species> isFit) =>
        Enum.GetValues<Species>().Where(species => isFit(species)).ToArray() is { Length: > 0 } fit ? fit[Chance.Range(0, fit.Length)] : null;
}
