namespace PexloGames;

/// <summary>The recipes that upgrade each class of habitat.</summary>
public sealed class HabitatUpgrades : DataAsset
{
    /// <summary>The first recipe of a class leads from the first level to the second.</summary>
    public HabitatUpgradeDictionary Upgrades = new();

    /// <summary>Registers the recipes.</summary>
    public void Initialise()
    {
        foreach (var recipes in Upgrades.Values) recipes.Initialise();
    }

    /// <summary>After the last recipe of a class, that one is used again. A class without recipes uses those of another class.</summary>
    public CraftingRecipe? GetUpgradeRecipe(HabitatClass type, int level)
    {
        if (Upgrades.TryGetValue(type, out var own) && own.Recipes.Length > 0) return own.Recipes[Math.Min(level, own.Recipes.Length - 1)];
        return Upgrades.Values.FirstOrDefault(recipes => recipes.Recipes.Length > 0)?.Recipes[^1];
    }
}

public sealed class HabitatUpgradeDictionary : SerializableDictionary<HabitatClass, RecipeArray>;
