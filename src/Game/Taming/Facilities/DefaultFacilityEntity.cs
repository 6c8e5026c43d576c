namespace PexloGames;

/// <summary>The ID of an entity and its places in facilities.</summary>
public sealed class DefaultFacilityEntity(int facilityEntityID = DefaultFacilityManager.ENTITY_NO_FACILITY_ID) : IFacilityEntity
{
    public int FacilityEntityID { get; set; } = facilityEntityID;
    public IFacility? OccupyingFacility { get; set; }
    public Dictionary<IFacility, EntityFacilityData> entityFacilityData { get; set; } = [];
}
