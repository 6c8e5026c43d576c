namespace PexloGames;

/// <summary>What a recipe produces.</summary>
public enum RecipeType { NULL = 0, ITEM = 1, UPGRADE = 2, RESEARCH = 3, QUEST = 4, HABITAT = 5, TOOL = 6 }

/// <summary>The tab of the crafting page.</summary>
public enum RecipeCategory { NULL = -1, HABITAT = 0, SADDLE = 1, MEDICINE = 2, TAMING_ITEM = 3, TOOLS = 4, QUEST = 5 }

/// <summary>What an upgrade improves.</summary>
public enum UpgradeType { NULL = 0, HABITAT = 7 }
