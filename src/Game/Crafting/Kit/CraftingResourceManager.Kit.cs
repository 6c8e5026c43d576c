/*
 * Shows callers the live list of groups, not a copy, so later changes to it are visible to them.
 */
namespace PexloGames;

public partial class CraftingResourceManager
{
    public IReadOnlyList<CraftingResourceGroup> CraftingResourceGroups => craftingResourceGroups;
}
