namespace PexloGames;

/// <summary>What the next level of each habitat costs.</summary>
[Unfinished("there are no upgrades")]
public sealed class HabitatUpgrades : DataAsset
{
    public CraftingRecipe? GetUpgradeRecipe(HabitatClass habitatClass, int level) => null;
}
