namespace PexloGames;

/// <summary>Templates that content from elsewhere asks for by name.</summary>
public sealed class NonBundledReferenceManager : Component
{
    static readonly PerGame<NonBundledReferenceManager?> live = new(() => null);

    /// <summary>What can be gathered in the world.</summary>
    public CraftingResourcesDictionary resources = [];

    public Template? StableBuildingNodeOverlayPrefab;
    public Template? HabitatEntranceSignOverlayPrefab;
    public OrderedDictionary<string, Template> objectReferenceDictionary = [];

    public static NonBundledReferenceManager? Instance => live.Value.Alive();

    protected override void OnCreated() => live.Claim(this);
}
