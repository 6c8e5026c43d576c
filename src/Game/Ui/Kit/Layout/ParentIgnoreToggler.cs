namespace PexloGames;

/// <summary>Marks an object that is not shown and hidden together with its parent.</summary>
public sealed class ParentIgnoreToggler : Component;
