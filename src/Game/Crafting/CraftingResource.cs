namespace PexloGames;

/// <summary>A place in the world where something can be gathered.</summary>
[Unfinished("there is nothing to gather")]
public sealed class CraftingResource : Component
{
    /// <summary>With what was gathered, and how much of it.</summary>
    public static event Action<CraftingResource, int>? OnResourceCollected { add { } remove { } }

    public CraftingResourcesAndCraftableKeys ResourceType { get; }
}
