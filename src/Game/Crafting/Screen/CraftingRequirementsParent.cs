/*
 * Fills two parts of the screen from one recipe: the research still missing, one line each, and
 * the player level it asks for. SetRequirements switches each part on or off again on every call.
 */
namespace PexloGames;

/// <summary>The list of what the player has to achieve to unlock a recipe.</summary>
public sealed class CraftingRequirementsParent : Component
{
    public Label requirementsLabel = null!, playerLevelLabel = null!;
    public SceneObject playerLevelParent = null!;

    public void SetRequirements(CraftingRecipe recipe)
    {
        var needed = recipe.unlockRequirements;
        var research = recipe.MissingResearch;
        requirementsLabel.Object.ActiveSelf = research.Count > 0;
        DynamicLocalizedUILabel.On(requirementsLabel).SetText(string.Join('\n',
            research.Select(static before => $"{Terms.Say("Research")} {Terms.Say(before.AssetName)}")));

        // A level already reached is not shown: if 5 is needed, a player at 4 sees it, one at 5
        // does not.
        bool asksForRank = needed.HasPlayerLevelPrerequisite && needed.PlayerLevelPrerequisite > OversightModel.Instance.PlayerXpBank.PlayerLevel;
        playerLevelParent.ActiveSelf = asksForRank;
        if (asksForRank) playerLevelLabel.text = Terms.Say("Requires Rank {0}", ("0", needed.PlayerLevelPrerequisite));
    }
}
