/*
 * Hands out the result of ResearchRecipes as it is, neither filtered nor copied here.
 */
namespace PexloGames;

public partial class ResearchContainer
{
    public CraftingRecipe[] GetAllRecipes() => ResearchRecipes;
}
