namespace PexloGames;

/// <summary>
/// The player's base: which habitats stand there, who lives in them, and who is out. It works from anywhere; what can be seen of it
/// follows when the base is there.
/// </summary>
public sealed partial class HabitatManager : Component
{
    public const string FACILITY_KEY = "HabitatFacility_";

    static readonly PerGame<HabitatManager?> instance = new(() => null);
    static readonly PerGame<Action?> inhabitantCountChanged = new(() => null), initialized = new(() => null);
    static readonly PerGame<Action<Dino>?> dinoAdded = new(() => null);
    static readonly PerGame<Action<Dino, bool>?> dinoRemoved = new(() => null);

    /// <summary>How many habitats the player can have.</summary>
    public int numBuildableHabitatNodes = 9;
    public HabitatPrefabDictionary habitatPrefabs = new();
    public HabitatUpgrades habitatUpgrades = null!;
    public AudioClip? habitatStartBuildingClip, habitatBuiltClip, habitatDestroyedClip;

    readonly List<BuildableHabitatNode> buildableHabitatNodes = [];

    IFacilityManager facilityManager = null!;
    Rider rider = null!;

    /// <summary>A dinosaur was taken out for a ride.</summary>
    public event Action<PlayerDino>? OnInhabitantSelected;

    public static event Action? OnInhabitantCountChanged
    {
        add => inhabitantCountChanged.Value += value;
        remove => inhabitantCountChanged.Value -= value;
    }

    public static event Action? OnInitialized
    {
        add => initialized.Value += value;
        remove => initialized.Value -= value;
    }

    /// <summary>Its body stands in the habitat by now.</summary>
    public static event Action<Dino>? OnDinoAdded
    {
        add => dinoAdded.Value += value;
        remove => dinoAdded.Value -= value;
    }

    /// <summary>True when it was sold, false when it is out for a ride.</summary>
    public static event Action<Dino, bool>? OnDinoRemoved
    {
        add => dinoRemoved.Value += value;
        remove => dinoRemoved.Value -= value;
    }

    /// <summary>Not before it has been initialised.</summary>
    public static HabitatManager Instance => instance.Value.Alive()!;

    public bool Initialized { get; private set; }
    public DefaultFacility habitatFacility { get; private set; } = null!;
    public List<BuildableHabitatNodeData> buildableHabitatNodeDatas { get; } = [];
    public List<HabitatData> builtHabitats { get; } = [];

    /// <summary>Empty while the player is elsewhere.</summary>
    public List<Habitat> builtHabitatsInScene { get; } = [];

    /// <summary>What the player touched last: what he builds now stands there.</summary>
    public BuildableHabitatNode? lastSelectedBuildableHabitatNode { get => field.Alive(); set; }

    public HabitatNodesParent? habitatNodesParent { get => field.Alive(); private set; }
    public CraftingUI? craftingUI { get => field.Alive(); private set; }
    public static IPointSampleStrategy? PointSampleStrategy => GameManager.Instance?.dinoNavmeshPointSampleStrategy;

    public void Initialize(Rider rider, IFacilityManager facilityManager)
    {
        if (Initialized)
        {
            Debug.LogError("Tried to initialize the HabitatManager twice");
            return;
        }
        this.facilityManager = facilityManager;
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
        initialized.Value?.Invoke();
    }

    /// <summary>When the home valley has loaded.</summary>
    public void InitializeBuildableHabitats(HabitatNodesParent habitatNodesParent, IReadOnlyList<BuildableHabitatNode> habitatNodes)
    {
        ClearBuildableHabitats();
        this.habitatNodesParent = habitatNodesParent;
        buildableHabitatNodes.AddRange(habitatNodes);
        for (int id = 0; id < habitatNodes.Count; id++) habitatNodes[id].Initialize(buildableHabitatNodeDatas[id]);
    }

    /// <summary>When the home valley is unloaded.</summary>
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

    protected override void OnDestroyed() => inhabitantCountChanged.Value = null;

    /// <summary>Whoever was out when the game ended is back. Older saves also name some in places where their habitat was sold; those live in the pen, or nowhere.</summary>
    void BringEverybodyHome()
    {
        foreach (var (id, slot) in habitatFacility.EntitySlotDataLists.Index())
            foreach (var dino in slot.ConvertAll(static entry => entry.OccupyingEntity))
                if (GetHabitatData(id) is null) habitatFacility.RemoveEntity(dino);
                else if (!habitatFacility.GetEntityIsPresent(dino)) habitatFacility.SetEntityPresence(dino, true);
    }
}
