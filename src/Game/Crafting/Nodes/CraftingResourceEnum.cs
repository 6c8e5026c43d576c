namespace PexloGames;

/// <summary>The types of resources in the world.</summary>
public enum CraftingResourceEnum { EMBER = 0, HERB = 1, METAL = 2, MUSHROOM = 3, PREMIUM = 4 }
