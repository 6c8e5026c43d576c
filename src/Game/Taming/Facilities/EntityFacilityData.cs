namespace PexloGames;

/// <summary>The slot of an entity, and its index there at the time when it was added or loaded.</summary>
public sealed record EntityFacilityData(int FacilitySlot, int FacilitySlotIndex);
