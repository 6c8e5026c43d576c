namespace Modeller.Land;

/// <summary>Every shape that a description may name.</summary>
static class Recipes
{
    public static readonly IReadOnlyDictionary<string, Action<Bench>> All = new Dictionary<string, Action<Bench>>
    {
        ["Broad"] = Trees.Broad, ["Birch"] = Trees.Birch, ["Willow"] = Trees.Willow, ["Dead"] = Trees.Dead,
        ["Pine"] = Conifers.Pine,
        ["Giant"] = JungleTrees.Giant, ["Palm"] = JungleTrees.Palm, ["TreeFern"] = JungleTrees.TreeFern, ["Bamboo"] = JungleTrees.Bamboo,
        ["Fern"] = Undergrowth.Fern, ["BigLeaf"] = Undergrowth.BigLeaf, ["Bush"] = Undergrowth.Bush, ["Tuft"] = Undergrowth.Tuft,
        ["Flowers"] = Undergrowth.Flowers, ["Lilies"] = Undergrowth.Lilies,
        ["Rock"] = Stones.Rock, ["Cliff"] = Stones.Cliff, ["RockArch"] = Stones.RockArch, ["Pebbles"] = Stones.Pebbles,
        ["Log"] = Stones.Log, ["Stump"] = Stones.Stump, ["Drift"] = Stones.Drift,
        ["Crystals"] = Treasures.Crystals, ["Ore"] = Treasures.Ore, ["Herb"] = Treasures.Herb, ["Mushrooms"] = Treasures.Mushrooms,
    };
}
