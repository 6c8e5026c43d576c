namespace PexloGames;

/// <summary>The types of tools. Saves contain these names.</summary>
public enum ToolType { NULL = 0, HERB = 1, METAL = 2, EMBER = 3, MUSHROOM = 4, PREMIUM_EMBER = 5 }
