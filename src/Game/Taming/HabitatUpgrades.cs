namespace PexloGames;

/// <summary>What each habitat class needs for its next level.</summary>
public sealed class HabitatUpgrades : DataAsset
{
    /// <summary>The first recipe of a class leads from the first level to the second.</summary>
    public HabitatUpgradeDictionary Upgrades = new();

    /// <summary>Makes the recipes known to everybody.</summary>
    public void Initialise()
    {
        foreach (var recipes in Upgrades.Values) recipes.Initialise();
    }

    /// <summary>Beyond its last recipe a class goes on with that one; without any it takes another class's.</summary>
    public CraftingRecipe? GetUpgradeRecipe(HabitatClass type, int level)
    {
        if (Upgrades.TryGetValue(type, out var own) && own.Recipes.Length > 0) return own.Recipes[Math.Min(level, own.Recipes.Length - 1)];
        return Upgrades.Values.FirstOrDefault(recipes => recipes.Recipes.Length > 0)?.Recipes[^1];
    }
}

public sealed class HabitatUpgradeDictionary : SerializableDictionary<HabitatClass, RecipeArray>;
