/*
 * Fills a grid with one panel per ingredient, adding panels when there are too few and keeping
 * them for later recipes.
 */
namespace PexloGames;

/// <summary>The list of a recipe's ingredients.</summary>
public sealed class CraftingIngredientParent : Component
{
    public Grid ingredientsGrid = null!;
    public Template ingredientPanelPrefab = null!;

    readonly List<IngredientPanel> ingredientPanels = [];

    /// <summary>Without ingredients the list is hidden.</summary>
    public void ShowRecipeIngredients(SupplyRequirementsDictionary? ingredients)
    {
        int count = ingredients?.Count ?? 0;
        Object.ActiveSelf = count > 0;
        while (ingredientPanels.Count < count) ingredientPanels.Add(Interface.AddChild(ingredientsGrid.Object, ingredientPanelPrefab).Get<IngredientPanel>()!);
        // Goes over the spare panels too: with 5 panels and 2 ingredients, panels 2 to 4 get null,
        // so they don't keep an earlier recipe's ingredients.
        for (int i = 0; i < ingredientPanels.Count; i++)
        {
            if (i < count) ingredientPanels[i].SetIngredient(ingredients!.GetAt(i).Key, ingredients.GetAt(i).Value);
            else ingredientPanels[i].SetIngredient(null, 0);
        }
        ingredientsGrid.Reposition();
    }
}
