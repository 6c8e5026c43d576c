namespace PexloGames;

/// <summary>Templates that scenes from a content server ask for by name, because they always come with the game.</summary>
public sealed class NonBundledReferenceManager : Component
{
    static readonly PerGame<NonBundledReferenceManager?> live = new(() => null);

    /// <summary>The templates of things that can be gathered.</summary>
    public CraftingResourcesDictionary resources = [];

    public Template? StableBuildingNodeOverlayPrefab;
    public Template? HabitatEntranceSignOverlayPrefab;
    public OrderedDictionary<string, Template> objectReferenceDictionary = [];

    public static NonBundledReferenceManager? Instance => live.Value.Alive();

    protected override void OnCreated() => live.Claim(this);
}
