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

    /// <summary>Who lives in no facility any more loses its ID, and another one may get it.</summary>
    public void HandleRemovedEntity(IFacilityEntity entity, IFacility facility)
    {
        if (facilities.Exists(other => other.ContainsEntity(entity))) return;

        RegisteredFacilityEntities.Remove(this.GetFacilityEntityWithID(entity.FacilityEntityID)!);
        HabitatManager.ForgetRideOn(entity.FacilityEntityID);
        entity.FacilityEntityID = ENTITY_NO_FACILITY_ID;
    }

    /// <summary>Out of the first facility that holds it, if it is there.</summary>
    public void ClearEntityFromFacility(IFacilityEntity entity)
    {
        if (facilities.Find(facility => facility.ContainsEntity(entity)) is { } holder && holder.GetEntityIsPresent(entity)) holder.RemoveEntity(entity);
    }

    public void ClearEntityPresenceFacilties(IFacilityEntity entity)
    {
        foreach (var facility in facilities)
            if (facility.ContainsEntity(entity)) facility.SetEntityPresence(entity, false);
    }

    /// <summary>From now on the entity is present here and nowhere else.</summary>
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

    /// <summary>The lowest ID that is free.</summary>
    int GenerateEntityID()
    {
        int id = 0;
        while (this.GetFacilityEntityWithID(id) is not null) id++;
        return id;
    }
}
