namespace PexloGames;

/// <summary>Marks an object that is not switched with its parent.</summary>
public sealed class ParentIgnoreToggler : Component;
