/*
 * Takes facilities out of the manager and clears single entities from those that remain.
 */
namespace PexloGames;

public partial class DefaultFacilityManager
{
    public void RemoveFacility(IFacility facility)
    {
        // Each facility is kept both by its ID and in the list, so both must drop it, or one
        // lookup would still find it.
        FacilityByFacilityID.Remove(facility.FacilityID);
        facilities.Remove(facility);
    }

    public IFacility? GetFacilityWithID(string facilityID) => FacilityByFacilityID.GetValueOrDefault(facilityID);

    /// <summary>Removes the entity from the first facility that contains it, unless it is absent there.</summary>
    public void ClearEntityFromFacility(IFacilityEntity entity)
    {
        if (facilities.Find(facility => facility.ContainsEntity(entity)) is { } holder && holder.GetEntityIsPresent(entity)) holder.RemoveEntity(entity);
    }

    public void ClearEntityPresenceFacilties(IFacilityEntity entity)
    {
        // Goes through every facility, where ClearEntityFromFacility stops at the first holder,
        // and marks the entity absent instead of removing it.
        foreach (var facility in facilities)
            if (facility.ContainsEntity(entity)) facility.SetEntityPresence(entity, false);
    }
}
