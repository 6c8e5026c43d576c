/*
 * Builds the object's name from the recipe, which must be set before the call.
 */
namespace PexloGames;

public partial class RecipePanel
{
    /// <summary>Names the object after its kind and number.</summary>
    [ByName]
    public void SetPanelName()
    {
        // A higher tier gives a lower number: tier 2 with tool type 3 gives 100 - 20 + 3 = 83, so
        // "TOOL_083 Panel".
        var (prefix, number) = recipe.RecipeType switch
        {
            RecipeType.ITEM or RecipeType.QUEST => ("", (int)recipe.Item),
            RecipeType.RESEARCH => ("_", recipe.ResearchID),
            RecipeType.HABITAT => ("", (int)recipe.HabitatClass),
            RecipeType.TOOL => ("TOOL_", 100 - 10 * recipe.ToolTier + (int)recipe.ToolType),
            _ => (recipe.AssetName + " ", 0),
        };
        // Pads to three digits, so 7 becomes "007 Panel".
        Object.Name = $"{prefix}{number:000} Panel";
    }
}
