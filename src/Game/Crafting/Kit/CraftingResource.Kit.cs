/*
 * Holds a flag that starts false and keeps its value when the resource is hidden and shown again,
 * as OnEnabled does not reset it.
 */
namespace PexloGames;

public partial class CraftingResource
{
    public bool greyOutButton { get; set; }
}
