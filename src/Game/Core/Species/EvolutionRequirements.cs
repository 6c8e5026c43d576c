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

    public bool RequirementsMet()
    {
        foreach (var (supply, amount) in supplyRequirements)
            if (supply.Amount < amount) return false;
        return true;
    }

    /// <summary>Takes all the supplies, or none if any of them is missing.</summary>
    public bool UseRequirements()
    {
        foreach (var (supply, amount) in supplyRequirements)
            if (supply.Amount < amount)
            {
                Debug.LogError($"Not enough supply to evolve. Needed: {amount} {supply.AssetName}");
                return false;
            }
        foreach (var (supply, amount) in supplyRequirements) supply.UseSupply(amount);
        return true;
    }
}
