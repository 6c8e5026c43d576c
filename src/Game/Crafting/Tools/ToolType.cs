namespace PexloGames;

/// <summary>What a tool is good for. The names are saved.</summary>
public enum ToolType { NULL = 0, HERB = 1, METAL = 2, EMBER = 3, MUSHROOM = 4, PREMIUM_EMBER = 5 }
