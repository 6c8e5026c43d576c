namespace PexloGames;

/// <summary>The menu page for crafting.</summary>
public sealed class CraftingView : MenuView;
