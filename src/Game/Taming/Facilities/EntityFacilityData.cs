namespace PexloGames;

/// <summary>The slot, and the place in it when the entity came or was loaded.</summary>
public sealed record EntityFacilityData(int FacilitySlot, int FacilitySlotIndex);
