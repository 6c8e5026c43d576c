/*
 * Connects the shape names used in descriptions with the methods that build them. A recipe returns
 * nothing: it gets a Bench, reads the wish and the level of detail from it, and adds its parts to
 * the model behind it. To offer a new shape, write a method that takes a Bench and enter it here.
 */
namespace Modeller.Land;

/// <summary>Every shape that a description may name.</summary>
static class Recipes
{
    /// <summary>
    /// Names are compared exactly, capitals included, and an unknown one throws when it is looked
    /// up by index. The names are plain text, so renaming a method leaves them as they are, while
    /// changing a name here breaks the descriptions that use it. An entry written twice raises no
    /// error; the later one wins. Names need not match the method alone: "Ruins.Arch" has its
    /// prefix to stay apart from "RockArch", which leads to Stones.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Action<Bench>> All = new Dictionary<string, Action<Bench>>
    {
        ["Broad"] = Trees.Broad, ["Birch"] = Trees.Birch, ["Willow"] = Trees.Willow, ["Dead"] = Trees.Dead, ["Snowy"] = Trees.Snowy,
        ["Pine"] = Conifers.Pine,
        ["Giant"] = JungleTrees.Giant, ["Palm"] = JungleTrees.Palm, ["TreeFern"] = JungleTrees.TreeFern, ["Bamboo"] = JungleTrees.Bamboo,
        ["Fern"] = Undergrowth.Fern, ["BigLeaf"] = Undergrowth.BigLeaf, ["Bush"] = Undergrowth.Bush, ["Tuft"] = Undergrowth.Tuft,
        ["Flowers"] = Undergrowth.Flowers, ["Lilies"] = Undergrowth.Lilies,
        ["Rock"] = Stones.Rock, ["Cliff"] = Stones.Cliff, ["RockArch"] = Stones.RockArch, ["Pebbles"] = Stones.Pebbles,
        ["Log"] = Stones.Log, ["Stump"] = Stones.Stump, ["Drift"] = Stones.Drift,
        ["Hut"] = Houses.Hut, ["StiltHut"] = Houses.StiltHut, ["Tower"] = Houses.Tower, ["Windmill"] = Houses.Windmill,
        ["FenceBay"] = Works.FenceBay, ["ZoneGate"] = Works.ZoneGate, ["SignPost"] = Works.SignPost, ["Board"] = Works.Board,
        ["Lamp"] = Works.Lamp, ["Banner"] = Works.Banner, ["Bridge"] = Works.Bridge, ["Dock"] = Works.Dock,
        ["Crate"] = Goods.Crate, ["Barrel"] = Goods.Barrel, ["Hay"] = Goods.Hay, ["WoodPile"] = Goods.WoodPile, ["Campfire"] = Goods.Campfire,
        ["Well"] = Goods.Well, ["Cart"] = Goods.Cart, ["Tent"] = Goods.Tent, ["DropOff"] = Goods.DropOff, ["Canister"] = Goods.Canister,
        ["Joint"] = Goods.Joint, ["Hat"] = Goods.Hat, ["Compass"] = Goods.Compass,
        ["Medkit"] = Goods.Medkit, ["Letter"] = Goods.Letter, ["TornMap"] = Goods.TornMap, ["Postmark"] = Goods.Postmark,
        ["Table"] = Feast.Table, ["Garland"] = Feast.Garland, ["SoupPot"] = Feast.SoupPot,
        ["Pickaxe"] = HandTools.Pickaxe, ["Sickle"] = HandTools.Sickle, ["Spoon"] = HandTools.Spoon, ["Stamp"] = HandTools.Stamp,
        ["Meadow"] = Habitats.Meadow, ["Eyrie"] = Habitats.Eyrie, ["Fortress"] = Habitats.Fortress, ["Pen"] = Habitats.Pen,
        ["Egg"] = Eggs.Egg, ["Nest"] = Hatching.Nest, ["Hatchery"] = Hatching.Hatchery, ["Cave"] = Hatching.Cave, ["Altar"] = Hatching.Altar,
        ["Ruins.Arch"] = Ruins.Arch, ["Ruins.Temple"] = Ruins.Temple, ["Ruins.Pillar"] = Ruins.Pillar, ["Ruins.Idol"] = Ruins.Idol,
        ["Crystals"] = Treasures.Crystals, ["Ore"] = Treasures.Ore, ["Herb"] = Treasures.Herb, ["Mushrooms"] = Treasures.Mushrooms,
    };
}
