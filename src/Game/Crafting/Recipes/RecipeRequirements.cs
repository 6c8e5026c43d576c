/*
 * Holds conditions on rank, research and a resource, each with a flag that says whether it counts.
 * CheckIfRequirementsMet demands all flagged conditions together and treats one without its flag
 * as met. AddRequirements merges another set into this one, so that a recipe's unlock conditions
 * can include those for being visible.
 */
namespace PexloGames;

/// <summary>The progress that makes a recipe visible or unlocks it.</summary>
[ContentRecord]
public sealed partial class RecipeRequirements
{
    public bool hasPlayerLevelPrerequisite;
    public int playerLevelPrerequisite;
    public bool hasResearchPrerequisite;

    /// <summary>All of this research has to be finished.</summary>
    public List<CraftingRecipe> researchPrerequisites = [];

    public bool hasResourcePrerequisite;

    /// <summary>The player must have had this resource at some time.</summary>
    public CraftingResourcesAndCraftableKeys resourcePrerequisite;

    public bool HasPlayerLevelPrerequisite => hasPlayerLevelPrerequisite;
    public int PlayerLevelPrerequisite => playerLevelPrerequisite;
    public bool HasResearchPrerequisite => hasResearchPrerequisite;

    public bool IsRankReached => !hasPlayerLevelPrerequisite || OversightModel.Instance.PlayerXpBank.PlayerLevel >= playerLevelPrerequisite;

    public bool CheckIfRequirementsMet()
    {
        if (!IsRankReached) return false;
        if (CraftingData.Instance is not { } crafting) return false;
        // Research whose ID the container does not know counts as not complete, so it keeps the
        // requirements unmet.
        if (hasResearchPrerequisite && researchPrerequisites.Exists(research => !crafting.Research.IsComplete(research.ResearchID))) return false;
        return !hasResourcePrerequisite || crafting.CraftingResourcesAndCraftables.HasFound(resourcePrerequisite);
    }

    /// <summary>Adds the requirements of another set to these.</summary>
    public void AddRequirements(RecipeRequirements others)
    {
        if (others.hasPlayerLevelPrerequisite)
        {
            hasPlayerLevelPrerequisite = true;
            // The stricter rank wins: 3 merged with 5 gives 5.
            playerLevelPrerequisite = Math.Max(playerLevelPrerequisite, others.playerLevelPrerequisite);
        }
        if (others.hasResearchPrerequisite)
        {
            hasResearchPrerequisite = true;
            // Research that is already in the list is left out, so merging the same set again when
            // the recipe list is rebuilt adds no duplicates.
            researchPrerequisites.AddRange(others.researchPrerequisites.Except(researchPrerequisites).ToArray());
        }
        if (others.hasResourcePrerequisite)
        {
            hasResourcePrerequisite = true;
            resourcePrerequisite = others.resourcePrerequisite;
        }
    }
}
