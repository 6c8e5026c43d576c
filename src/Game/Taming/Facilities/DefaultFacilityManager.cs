namespace PexloGames;

public sealed partial class DefaultFacilityManager : IFacilityManager
{
    public const int ENTITY_NO_FACILITY_ID = -1;

    readonly List<IFacility> facilities = [];

    public Dictionary<string, IFacility> FacilityByFacilityID { get; } = [];
    public List<IFacilityEntity> RegisteredFacilityEntities { get; } = [];

    public void AddFacility(IFacility facility)
    {
        FacilityByFacilityID.Add(facility.FacilityID, facility);
        facilities.Add(facility);
    }

    /// <summary>Gives the entity an ID if it has none.</summary>
    public void RegisterEntity(IFacilityEntity facilityEntity)
    {
        if (facilityEntity.FacilityEntityID == ENTITY_NO_FACILITY_ID) facilityEntity.FacilityEntityID = GenerateEntityID();
        RegisteredFacilityEntities.Add(facilityEntity);
    }

    /// <summary>An entity that is in no facility any more loses its ID, which a new one may get.</summary>
    public void HandleRemovedEntity(IFacilityEntity entity, IFacility facility)
    {
        if (facilities.Exists(other => other.ContainsEntity(entity))) return;

        RegisteredFacilityEntities.Remove(this.GetFacilityEntityWithID(entity.FacilityEntityID)!);
        HabitatManager.ForgetRideOn(entity.FacilityEntityID);
        entity.FacilityEntityID = ENTITY_NO_FACILITY_ID;
    }

    /// <summary>Marks the entity as present in this facility, and as absent from or removed from the one before.</summary>
    public void TransferEntity(IFacilityEntity entity, IFacility defaultFacility, bool removeFromPreviousFacility)
    {
        if (entity.OccupyingFacility is { } previous)
        {
            if (removeFromPreviousFacility && previous != defaultFacility) previous.RemoveEntity(entity);
            else previous.SetEntityPresence(entity, false);
        }
        entity.OccupyingFacility = defaultFacility;
        defaultFacility.SetEntityPresence(entity, true);
    }

    /// <summary>The lowest unused ID.</summary>
    int GenerateEntityID()
    {
        int id = 0;
        while (this.GetFacilityEntityWithID(id) is not null) id++;
        return id;
    }
}
