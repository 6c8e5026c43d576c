namespace PexloGames;

/// <summary>
/// Manages the player's habitats: which ones are built, which dinosaurs live there, and which one is outside. It works in every area;
/// buildings and bodies exist only while the base is loaded.
/// </summary>
public sealed partial class HabitatManager : Component
{
    public const string FACILITY_KEY = "HabitatFacility_";

    static readonly PerGame<HabitatManager?> instance = new(() => null);
    static readonly PerGame<Signal> inhabitantCountChanged = new(() => new()), inhabitantsChanged = new(() => new()), initialized = new(() => new());
    static readonly PerGame<Signal<Dino>> dinoAdded = new(() => new());
    static readonly PerGame<Signal<Dino, bool>> dinoRemoved = new(() => new());

    /// <summary>The largest number of habitats.</summary>
    public int numBuildableHabitatNodes = 9;
    public HabitatPrefabDictionary habitatPrefabs = new();
    public HabitatUpgrades habitatUpgrades = null!;
    public AudioClip? habitatStartBuildingClip, habitatBuiltClip, habitatDestroyedClip;

    readonly List<BuildableHabitatNode> buildableHabitatNodes = [];

    Rider rider = null!;

    /// <summary>Raised when a dinosaur was taken out of its habitat.</summary>
    public Signal<PlayerDino> OnInhabitantSelected { get; } = new();

    /// <summary>Raised when a dinosaur comes or goes. One that is sold still lives in its habitat then.</summary>
    public static Signal OnInhabitantCountChanged => inhabitantCountChanged.Value;

    /// <summary>Raised when a dinosaur has come or gone, and everything is as it will stay.</summary>
    public static Signal InhabitantsChanged => inhabitantsChanged.Value;

    public static Signal OnInitialized => initialized.Value;

    /// <summary>Raised when a dinosaur's body stands in a habitat.</summary>
    public static Signal<Dino> OnDinoAdded => dinoAdded.Value;

    /// <summary>Raised with true if the dinosaur was sold, and with false if it went outside.</summary>
    public static Signal<Dino, bool> OnDinoRemoved => dinoRemoved.Value;

    /// <summary>Null before the component is initialised.</summary>
    public static HabitatManager Instance => instance.Value.Alive()!;

    public bool Initialized { get; private set; }
    public DefaultFacility habitatFacility { get; private set; } = null!;
    public List<BuildableHabitatNodeData> buildableHabitatNodeDatas { get; } = [];
    public List<HabitatData> builtHabitats { get; } = [];

    /// <summary>Empty while the base is not loaded.</summary>
    public List<Habitat> builtHabitatsInScene { get; } = [];

    /// <summary>The place that the player clicked last, where the next habitat will be built.</summary>
    public BuildableHabitatNode? lastSelectedBuildableHabitatNode { get => field.Alive(); set; }

    public HabitatNodesParent? habitatNodesParent { get => field.Alive(); private set; }
    public CraftingUI? craftingUI { get => field.Alive(); private set; }

    public void Initialize(Rider rider, IFacilityManager facilityManager)
    {
        if (Initialized)
        {
            Debug.LogError("Tried to initialize the HabitatManager twice");
            return;
        }
        this.rider = rider;
        habitatFacility = new DefaultFacility(FACILITY_KEY, numBuildableHabitatNodes, facilityManager, new PlayerCharacterFacilityEntityConstructionStrategy());
        instance.Value = this;
        Initialized = true;
        craftingUI = Objects.First<CraftingUI>();
        habitatUpgrades.Initialise();
        for (int id = 0; id < numBuildableHabitatNodes; id++) buildableHabitatNodeDatas.Add(new(id));
        foreach (var node in buildableHabitatNodeDatas)
            if (node.nodeStatus == HabitatNodeStatus.Finished) AddNewHabitat(node);
        BringEverybodyHome();
        Start(KeepPromises());
        initialized.Value.Raise();
    }

    /// <summary>Called when the base is loaded.</summary>
    public void InitializeBuildableHabitats(HabitatNodesParent habitatNodesParent, IReadOnlyList<BuildableHabitatNode> habitatNodes)
    {
        ClearBuildableHabitats();
        this.habitatNodesParent = habitatNodesParent;
        buildableHabitatNodes.AddRange(habitatNodes);
        for (int id = 0; id < habitatNodes.Count; id++) habitatNodes[id].Initialize(buildableHabitatNodeDatas[id]);
    }

    /// <summary>Called when the base is unloaded.</summary>
    public void ClearBuildableHabitats()
    {
        buildableHabitatNodes.Clear();
        builtHabitatsInScene.Clear();
    }

    public bool AddHabitatToList(Habitat habitat)
    {
        if (builtHabitatsInScene.Contains(habitat)) return false;

        builtHabitatsInScene.Add(habitat);
        return true;
    }

    public HabitatData GetDataForHabitat(BuildableHabitatNodeData nodeData) => GetHabitatData(nodeData.habitatNodeID) ?? AddNewHabitat(nodeData);

    public HabitatData AddNewHabitat(BuildableHabitatNodeData nodeData)
    {
        var built = new HabitatData(habitatFacility, nodeData.habitatNodeID, habitatUpgrades);
        builtHabitats.Add(built);
        return built;
    }

    protected override void OnDestroyed()
    {
        inhabitantCountChanged.Value.Clear();
        inhabitantsChanged.Value.Clear();
    }

    /// <summary>
    /// At the start no dinosaur is outside. Old saves may list dinosaurs in habitats that were sold; these are removed here, and
    /// remain in the holding pen if they were there.
    /// </summary>
    void BringEverybodyHome()
    {
        foreach (var (id, slot) in habitatFacility.EntitySlotDataLists.Index())
            foreach (var dino in slot.ConvertAll(static entry => entry.OccupyingEntity))
                if (GetHabitatData(id) is null) habitatFacility.RemoveEntity(dino);
                else if (!habitatFacility.GetEntityIsPresent(dino)) habitatFacility.SetEntityPresence(dino, true);
    }
}
