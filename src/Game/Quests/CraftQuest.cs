/*
 * Holds the recipe for which ActiveQuestManager leads to the ingredients.
 */
namespace PexloGames;

/// <summary>To make something.</summary>
[Unfinished("there are no quests")]
public sealed class CraftQuest : QuestObjective
{
    public CraftingRecipe RecipeToCraft = null!;
}
