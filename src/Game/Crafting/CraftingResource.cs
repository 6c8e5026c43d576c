namespace PexloGames;

/// <summary>A place in the world where something can be gathered.</summary>
[Unfinished("there is nothing to gather")]
public sealed class CraftingResource : Component;
