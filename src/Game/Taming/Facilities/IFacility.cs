namespace PexloGames;

/// <summary>A place with numbered slots, in each of which any number of dinosaurs live.</summary>
public interface IFacility
{
    /// <summary>What the keys of its saved record begin with.</summary>
    string FacilityID { get; }

    int TotalSlots { get; }

    void AddEntity(IFacilityEntity entity, int slotID, bool setAsCurrentFacility, bool clearFromPreviousFacility);
    void RemoveEntity(IFacilityEntity entity);
    bool ContainsEntity(IFacilityEntity entity);
    bool GetEntityIsPresent(IFacilityEntity entity);

    List<List<EntitySlotData<IFacilityEntity>>> EntitySlotDataLists { get; }

    /// <summary>Null for a slot that the facility does not have.</summary>
    List<EntitySlotData<IFacilityEntity>>? GetEntitySlotDataList(int slotNum);

    void SetEntityPresence(IFacilityEntity entity, bool present);
}
