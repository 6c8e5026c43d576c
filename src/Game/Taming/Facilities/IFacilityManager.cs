/*
 * Defines what a facility needs from its manager, with lookups by ID that work for any
 * implementation. A facility joins through AddFacility, registers an entity before listing it, and
 * reports a removal after its entry is gone.
 */
namespace PexloGames;

/// <summary>Keeps all facilities and the IDs of their entities.</summary>
public partial interface IFacilityManager
{
    Dictionary<string, IFacility> FacilityByFacilityID { get; }
    List<IFacilityEntity> RegisteredFacilityEntities { get; }

    void AddFacility(IFacility facility);
    void RegisterEntity(IFacilityEntity facilityEntity);
    void HandleRemovedEntity(IFacilityEntity entity, IFacility facility);
    void TransferEntity(IFacilityEntity entity, IFacility defaultFacility, bool removeFromPreviousFacility);
}

public static class IFacilityExtentions
{
    public static IFacilityEntity? GetFacilityEntityWithID(this IFacilityManager facilityManager, int id) =>
        facilityManager.RegisteredFacilityEntities.Find(entity => entity.FacilityEntityID == id);

    /// <summary>
    /// Goes by ID, so an entity that still has -1 counts as unregistered.
    /// </summary>
    public static bool IsEntityRegistered(this IFacilityManager facilityManager, IFacilityEntity entity) =>
        facilityManager.GetFacilityEntityWithID(entity.FacilityEntityID) is not null;
}
