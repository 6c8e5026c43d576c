namespace PexloGames;

/// <summary>What the player must have reached before a recipe shows, or can be made.</summary>
[ContentRecord]
public sealed class RecipeRequirements
{
    public bool hasPlayerLevelPrerequisite;
    public int playerLevelPrerequisite;
    public bool hasResearchPrerequisite;

    /// <summary>All of this has to be researched.</summary>
    public List<CraftingRecipe> researchPrerequisites = [];

    public bool hasResourcePrerequisite;

    /// <summary>The player must have had some of it.</summary>
    public CraftingResourcesAndCraftableKeys resourcePrerequisite;

    public bool HasPlayerLevelPrerequisite => hasPlayerLevelPrerequisite;
    public int PlayerLevelPrerequisite => playerLevelPrerequisite;
    public bool HasResearchPrerequisite => hasResearchPrerequisite;
    public bool HasResourcePrerequisite => hasResourcePrerequisite;
    public CraftingResourcesAndCraftableKeys ResourcePrerequisite => resourcePrerequisite;

    public bool CheckIfRequirementsMet()
    {
        if (hasPlayerLevelPrerequisite && OversightModel.Instance.PlayerXpBank.PlayerLevel < playerLevelPrerequisite) return false;
        if (CraftingData.Instance is not { } crafting) return false;
        if (hasResearchPrerequisite && researchPrerequisites.Exists(research => !crafting.Research.IsComplete(research.ResearchID))) return false;
        return !hasResourcePrerequisite || crafting.CraftingResourcesAndCraftables.HasFound(resourcePrerequisite);
    }

    /// <summary>From now on those of the others count here too.</summary>
    public void AddRequirements(RecipeRequirements others)
    {
        if (others.hasPlayerLevelPrerequisite)
        {
            hasPlayerLevelPrerequisite = true;
            playerLevelPrerequisite = Math.Max(playerLevelPrerequisite, others.playerLevelPrerequisite);
        }
        if (others.hasResearchPrerequisite)
        {
            hasResearchPrerequisite = true;
            researchPrerequisites.AddRange(others.researchPrerequisites.Except(researchPrerequisites).ToArray());
        }
        if (others.hasResourcePrerequisite) (hasResourcePrerequisite, resourcePrerequisite) = (true, others.resourcePrerequisite);
    }
}
