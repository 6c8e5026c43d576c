namespace PexloGames;

/// <summary>Gives access to recipes, research, tools and the player's items.</summary>
[Order(Created = -600)]
public sealed class CraftingData : Component
{
    static readonly PerGame<CraftingData?> instance = new(() => null);

    public CraftableContainer CraftingResourcesAndCraftables = null!;
    public ResearchContainer Research = null!;
    public CraftingRecipeContainer Recipes = null!;
    public GatheringToolContainer Tools = null!;

    public static CraftingData? Instance => instance.Value.Alive();

    protected override void OnCreated()
    {
        instance.Value = this;
        CraftingResourcesAndCraftables.Initialise();
        Research.Initialise();
        Recipes.Initialise(CraftingResourcesAndCraftables, Research, Tools); // needs the other three, which have to be loaded before
        Tools.Initialise();
    }
}
