/*
 * Offers a prerequisite as a flag and a key; the key is returned whatever the flag says, so read
 * the flag first.
 */
namespace PexloGames;

public partial class RecipeRequirements
{
    public bool HasResourcePrerequisite => hasResourcePrerequisite;
    public CraftingResourcesAndCraftableKeys ResourcePrerequisite => resourcePrerequisite;
}
