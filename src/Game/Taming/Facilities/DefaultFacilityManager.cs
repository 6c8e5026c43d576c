namespace PexloGames;

public sealed class DefaultFacilityManager : IFacilityManager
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

    public void RemoveFacility(IFacility facility)
    {
        FacilityByFacilityID.Remove(facility.FacilityID);
        facilities.Remove(facility);
    }

    public IFacility? GetFacilityWithID(string facilityID) => FacilityByFacilityID.GetValueOrDefault(facilityID);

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

    /// <summary>Removes the entity from the first facility that contains it, unless it is absent there.</summary>
    public void ClearEntityFromFacility(IFacilityEntity entity)
    {
        if (facilities.Find(facility => facility.ContainsEntity(entity)) is { } holder && holder.GetEntityIsPresent(entity)) holder.RemoveEntity(entity);
    }

    public void ClearEntityPresenceFacilties(IFacilityEntity entity)
    {
        foreach (var facility in facilities)
            if (facility.ContainsEntity(entity)) facility.SetEntityPresence(entity, false);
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
