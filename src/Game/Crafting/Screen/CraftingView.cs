namespace PexloGames;

/// <summary>The page of the menu on which the player makes things.</summary>
public sealed class CraftingView : MenuView;
