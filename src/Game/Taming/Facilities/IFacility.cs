namespace PexloGames;

/// <summary>Numbered slots, each of which holds any number of dinosaurs. The habitats are one facility, the holding pen is another.</summary>
public interface IFacility
{
    /// <summary>The beginning of its save keys.</summary>
    string FacilityID { get; }

    int TotalSlots { get; }

    void AddEntity(IFacilityEntity entity, int slotID, bool setAsCurrentFacility, bool clearFromPreviousFacility);
    void RemoveEntity(IFacilityEntity entity);
    bool ContainsEntity(IFacilityEntity entity);
    bool GetEntityIsPresent(IFacilityEntity entity);

    List<List<EntitySlotData<IFacilityEntity>>> EntitySlotDataLists { get; }

    /// <summary>Null if the facility has no such slot.</summary>
    List<EntitySlotData<IFacilityEntity>>? GetEntitySlotDataList(int slotNum);

    void SetEntityPresence(IFacilityEntity entity, bool present);
}
