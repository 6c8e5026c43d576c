/*
 * Counts a slot as occupied only if its list exists and has an entry.
 */
namespace PexloGames;

public partial class DefaultFacility
{
    public bool HasEntitiesAtSlot(int slotNum) => GetEntitySlotDataList(slotNum) is { Count: > 0 };
}
