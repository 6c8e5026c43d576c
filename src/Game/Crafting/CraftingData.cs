namespace PexloGames;

/// <summary>Where everybody finds the recipes and what was made of them.</summary>
[Unfinished("recipes are not loaded")]
[Order(Created = -600)]
public sealed class CraftingData : Component
{
    static readonly PerGame<CraftingData?> instance = new(() => null);

    public CraftableContainer CraftingResourcesAndCraftables = null!;
    public CraftingRecipeContainer Recipes = null!;

    public static CraftingData? Instance => instance.Value.Alive();

    protected override void OnCreated()
    {
        instance.Value = this;
        CraftingResourcesAndCraftables.Initialise();
    }
}
