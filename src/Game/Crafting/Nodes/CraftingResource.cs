namespace PexloGames;

/// <summary>A place in the world where something can be gathered.</summary>
[Unfinished("there is nothing to gather")]
public sealed class CraftingResource : Component
{
    static readonly PerGame<Action<CraftingResource, int>?> resourceCollected = new(() => null);

    public CraftingResourceData? craftingResourceData;
    public CraftingResourceEnum resourceType;

    /// <summary>With how many pieces the player got.</summary>
    public static event Action<CraftingResource, int>? OnResourceCollected
    {
        add => resourceCollected.Value += value;
        remove => resourceCollected.Value -= value;
    }

    public CraftingResourceData Data => craftingResourceData ??= NonBundledReferenceManager.Instance!.resources[resourceType];

    public CraftingResourcesAndCraftableKeys ResourceType => Data.ResourceType;

    /// <summary>How often it can still be gathered.</summary>
    public int Amount { get; private set; }

    public int TotalAmount { get; private set; }
    public float AverageYield => (Data.ResourceAmountMinMax.X + Data.ResourceAmountMinMax.Y) / 2;

    /// <summary>Below 1 it is left to chance.</summary>
    public void SetAmount(int amount) => Amount = TotalAmount = amount;
}
