/*
 * Keeps entities in numbered slots and stores their IDs and presence under keys that begin with
 * FacilityID. The constructor reads the saved IDs, joins the manager and then turns the IDs into
 * entities. AddEntity and RemoveEntity change the slots and hand over to the manager, whose
 * TransferEntity calls back into SetEntityPresence here and into the facility before.
 */
namespace PexloGames;

/// <summary>A facility that saves itself after every change and loads its dinosaurs when it is created.</summary>
public sealed partial class DefaultFacility : IFacility
{
    readonly IFacilityManager facilityManager;

    public DefaultFacility(string facilityID, int totalSlots, IFacilityManager facilityManager,
        IFacilityEntityConstructionStrategy<int> entityConstructionStrategy)
    {
        FacilityID = facilityID;
        TotalSlots = totalSlots;
        this.facilityManager = facilityManager;
        var saved = Load();
        // The ID must be new to the manager: DefaultFacilityManager adds it to a dictionary, which
        // throws on a duplicate key.
        facilityManager.AddFacility(this);
        ConstructFacilityEntities(saved, entityConstructionStrategy);
    }

    public string FacilityID { get; }
    public int TotalSlots { get; }
    public List<List<EntitySlotData<IFacilityEntity>>> EntitySlotDataLists { get; } = [];

    static PreferenceStore Store => Preferences.Protected;

    public void AddEntity(IFacilityEntity entity, int slotID, bool setAsCurrentFacility, bool clearFromPreviousFacility)
    {
        if (CanTake(entity, slotID))
        {
            // Entering comes before the transfer. If the previous facility removes the entity, the
            // manager looks for it in the others, and it would lose its ID if it were not here
            // yet. A resident that comes back skips this step and is only marked present.
            if (!ContainsEntity(entity)) Enter(entity, slotID, setAsCurrentFacility);
            if (setAsCurrentFacility) facilityManager.TransferEntity(entity, this, clearFromPreviousFacility);
        }
        Save();
    }

    public void RemoveEntity(IFacilityEntity entity)
    {
        int slot = GetEntitySlotIndex(entity);
        if (slot < 0) return;

        EntitySlotDataLists[slot].Remove(EntryOf(entity)!);
        entity.RemoveEntityFromFacility(this);
        // The entry must be gone by now, because the manager takes the ID away only if no facility
        // contains the entity. Afterwards the ID may be -1, so lookups by it no longer work.
        facilityManager.HandleRemovedEntity(entity, this);
        Save();
    }

    public bool ContainsEntity(IFacilityEntity entity) => EntryOf(entity) is not null;

    public bool GetEntityIsPresent(IFacilityEntity entity)
    {
        // False means either outside or not a resident; only the log tells them apart.
        if (EntryOf(entity) is { } entry) return entry.entityIsPresent;

        Debug.Log("Cant find enttiy at slot index -1");
        return false;
    }

    public void SetEntityPresence(IFacilityEntity entity, bool present)
    {
        if (EntryOf(entity) is { } entry)
        {
            entry.entityIsPresent = present;
            // Going absent leaves OccupyingFacility alone, so TransferEntity can still find the
            // facility that the entity comes from.
            if (present) entry.OccupyingEntity.OccupyingFacility = this;
            Save();
        }
        else Debug.Log("No slot for entity -1");
    }

    public List<EntitySlotData<IFacilityEntity>>? GetEntitySlotDataList(int slotNum) =>
        slotNum < EntitySlotDataLists.Count ? EntitySlotDataLists[slotNum] : null;

    public int EntityCount() => EntitySlotDataLists.Sum(slot => slot.Count);

    /// <summary>-1 if the entity is not in this facility.</summary>
    public int GetEntitySlotIndex(IFacilityEntity entity) => EntitySlotDataLists.FindIndex(slot => slot.Exists(entry => IsOf(entry, entity)));

    EntitySlotData<IFacilityEntity>? EntryOf(IFacilityEntity entity)
    {
        foreach (var slot in EntitySlotDataLists)
            foreach (var entry in slot)
                if (IsOf(entry, entity)) return entry;
        return null;
    }

    /// <summary>
    /// Compares IDs and not references, so two objects with the same ID count as one entity.
    /// </summary>
    static bool IsOf(EntitySlotData<IFacilityEntity> entry, IFacilityEntity entity) => entry.OccupyingEntity.FacilityEntityID == entity.FacilityEntityID;

    /// <summary>True if the slot exists and the call would change something.</summary>
    bool CanTake(IFacilityEntity entity, int slotID)
    {
        if (EntryOf(entity) is not { } entry)
        {
            // With 3 slots, a newcomer may enter 0 to 2; slot 3 is refused with an error.
            if (slotID >= 0 && slotID < TotalSlots) return true;

            Debug.LogError($"The slot you have requested ({slotID}) exceeds the totalSlots! ({TotalSlots}).");
            return false;
        }
        // A resident that is present is refused silently, whichever slot is asked for. One that is
        // outside may return, but only to its own slot.
        if (entry.entityIsPresent) return false;
        if (slotID == GetEntitySlotIndex(entity)) return true;

        Debug.LogError("The entity already exists in the facility, but you tried to move it to a different slot. You cant do that.");
        return false;
    }

    void Enter(IFacilityEntity entity, int slotID, bool isPresent)
    {
        // Registering gives a newcomer the ID under which it is found and saved. One that comes
        // from another facility is registered already and keeps its ID.
        if (!facilityManager.IsEntityRegistered(entity)) facilityManager.RegisterEntity(entity);
        Append(entity, slotID, isPresent);
    }

    void Append(IFacilityEntity entity, int slotID, bool isPresent)
    {
        var slot = EntitySlotDataLists[slotID];
        // The count before adding is the new entry's index: behind two entries it is 2.
        entity.entityFacilityData[this] = new EntityFacilityData(slotID, slot.Count);
        slot.Add(new(entity, isPresent));
    }

    void ConstructFacilityEntities(List<List<EntitySlotData<int>>> saved, IFacilityEntityConstructionStrategy<int> strategy)
    {
        for (int slot = 0; slot < saved.Count; slot++)
        {
            // Empty slots get a list too, because Append and Save reach slots by their index.
            EntitySlotDataLists.Add([]);
            foreach (var entry in saved[slot])
            {
                // An entity can have entries in several facilities. If another one has loaded it
                // already, that object is used again, so both share its state.
                var entity = facilityManager.GetFacilityEntityWithID(entry.OccupyingEntity) ?? Construct(entry.OccupyingEntity, strategy);
                Append(entity, slot, entry.entityIsPresent);
                if (entry.entityIsPresent) entity.OccupyingFacility = this;
            }
        }
    }

    IFacilityEntity Construct(int entityID, IFacilityEntityConstructionStrategy<int> strategy)
    {
        var entity = strategy.ConstructFacilityEntity(entityID);
        // Registering at once reserves the saved ID, so that GenerateEntityID does not give it to
        // a newcomer.
        facilityManager.RegisterEntity(entity);
        return entity;
    }

    List<List<EntitySlotData<int>>> Load()
    {
        List<List<EntitySlotData<int>>> slots = [];
        for (int slot = 0; slot < TotalSlots; slot++)
        {
            List<EntitySlotData<int>> entries = [];
            int count = Store.GetInt(CountKey(slot));
            for (int i = 0; i < count; i++) entries.Add(new(Store.GetInt(IDKey(slot, i)), Store.GetBool(PresentKey(slot, i))));
            slots.Add(entries);
        }
        return slots;
    }

    /// <summary>Only as many entries as a slot's count says are read, so older ones beyond it can stay in the save.</summary>
    void Save()
    {
        for (int slot = 0; slot < EntitySlotDataLists.Count; slot++)
        {
            var entries = EntitySlotDataLists[slot];
            Store.SetInt(CountKey(slot), entries.Count);
            for (int i = 0; i < entries.Count; i++)
            {
                Store.SetInt(IDKey(slot, i), entries[i].OccupyingEntity.FacilityEntityID);
                Store.SetBool(PresentKey(slot, i), entries[i].entityIsPresent);
            }
        }
    }

    /// <summary>
    /// These three formats are shared by Load and Save, and changing one loses touch with existing
    /// saves. For a FacilityID of "Pen", slot 1 and entry 0, the ID is under Pen_slot_entityID_1_0.
    /// </summary>
    string CountKey(int slot) => $"{FacilityID}_numSlotDataPerSlot_{slot}";
    string IDKey(int slot, int entry) => $"{FacilityID}_slot_entityID_{slot}_{entry}";
    string PresentKey(int slot, int entry) => $"{FacilityID}_slot_entityPresent_{slot}_{entry}";
}
