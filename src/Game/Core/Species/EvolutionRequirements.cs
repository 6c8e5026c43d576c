namespace PexloGames;

/// <summary>The price of an evolution. Each payment brings the dinosaur a random percentage nearer to it.</summary>
public sealed class EvolutionRequirements : DataAsset
{
    public SupplyRequirementsDictionary supplyRequirements = new();
    /// <summary>The range of percent for one payment. The upper end is exclusive: 10 and 30 give 10 to 29.</summary>
    public Vector2 percentMinMax;
    /// <summary>At one point of the story evolving goes faster: this range applies at that rank and quest.</summary>
    public bool tutorialOverride;
    public Vector2 tutorialPercentMinMax;
    public int overrideForLevel, overrideForQuest;

    public Vector2 PercentMinMax => IsInTutorial ? tutorialPercentMinMax : percentMinMax;

    bool IsInTutorial => tutorialOverride
                         && OversightModel.Instance.PlayerXpBank.PlayerLevel <= overrideForLevel
                         && OversightModel.Instance.StoryQuestController.CurrentLevelQuestIndex < overrideForQuest;

    public int GetRandomPercent()
    {
        var range = PercentMinMax;
        return Chance.Range((int)range.X, (int)range.Y);
    }

    public SupplyRequirementsDictionary GetRequirements()
    {
        var copy = new SupplyRequirementsDictionary();
        copy.CopyFrom(supplyRequirements);
        return copy;
    }

    public bool RequirementsMet() => Till.Missing(supplyRequirements).Count == 0;

    /// <summary>Takes all the supplies in exchange for the progress, or changes nothing if any of them is missing.</summary>
    public bool UseRequirements(Action makeProgress)
    {
        if (Till.Pay(supplyRequirements, makeProgress)) return true;

        var missing = Till.Missing(supplyRequirements).Keys.First();
        Debug.LogError($"Not enough supply to evolve. Needed: {supplyRequirements[missing]} {missing.AssetName}");
        return false;
    }
}
