namespace PexloGames;

/// <summary>The data of one dinosaur: kind, level, evolution, health and the facility it lives in. Its bodies in the world are made from it.</summary>
public partial class DinoBlueprint : DefaultBattleable, IEvolvable, ILevellable, IFacilityEntity
{
    /// <summary>In which a level and an evolution travel to other games. Both begin at 1, and the highest ones have to fit.</summary>
    internal const int levelBits = 5, evolutionBits = 2;

    const string savePrefix = "PLAYER_CHARACTER_";
    const int NUM_CHARACTER_DATA_BITS = 5;

    ILevellable? levellable;

    public CharacterData characterData = null!;

    /// <summary>Loads a registered dinosaur by its ID. The derived class loads everything besides the ID.</summary>
    protected DinoBlueprint(int facilityEntityID) => DefaultFacilityEntity = new DefaultFacilityEntity(facilityEntityID);

    /// <summary>Copies the data of a dinosaur. Both objects share one level and one place in the facilities.</summary>
    public DinoBlueprint(DinoBlueprint other) : base(StatsOf(other.characterData, other.Level, isWild: false), other.CurrentHealth)
    {
        characterData = other.characterData;
        LevelableImplementation = other.LevelableImplementation;
        DefaultFacilityEntity = other.DefaultFacilityEntity;
        CurrentEvolutionLevel = other.CurrentEvolutionLevel;
        ClampEvolutionLevel();
    }

    public DinoBlueprint(CharacterData characterData, Stats stats, int level, int evolutionLevel, float currentHealth) : base(stats, currentHealth)
    {
        this.characterData = characterData;
        LevelableImplementation = new DefaultLeveller(level, DifficultyCurves.MAX_DINO_LEVEL);
        DefaultFacilityEntity = new DefaultFacilityEntity();
        CurrentEvolutionLevel = evolutionLevel;
        ClampEvolutionLevel();
    }

    /// <summary>A negative health means full health. Wild dinosaurs of the story have reduced health and damage.</summary>
    public static DinoBlueprint CreateDinoBlueprint(CharacterData dinoToSpawn, int dinoLevel, int evolutionLevel, float currentHealth, bool storyAIDino)
    {
        int level = StrengthCalculator.ClampDinoLevelToBounds(dinoLevel);
        var stats = StatsOf(dinoToSpawn, level, storyAIDino);
        return new DinoBlueprint(dinoToSpawn, stats, level, evolutionLevel, currentHealth < 0 ? stats.TotalHealth : currentHealth);
    }

    /// <summary>Packs level, kind and evolution into two bytes.</summary>
    public byte[] Serialize() => CompressionExtentions.CreateByteArray(
    [
        .. CompressionExtentions.Encode(Level, 1, levelBits),
        .. CompressionExtentions.Encode(characterData.ID, 1, NUM_CHARACTER_DATA_BITS),
        .. CompressionExtentions.Encode(CurrentEvolutionLevel, 1, evolutionBits),
    ]);

    public Signal<OnLevelChangedData> OnLevelChanged { get; } = new();
    public Signal<OnEvolutionChangedData> OnEvolutionChanged { get; } = new();

    public DefaultFacilityEntity DefaultFacilityEntity { get; set; }

    public int FacilityEntityID
    {
        get => DefaultFacilityEntity.FacilityEntityID;
        set => DefaultFacilityEntity.FacilityEntityID = value;
    }

    public IFacility? OccupyingFacility
    {
        get => DefaultFacilityEntity.OccupyingFacility;
        set => DefaultFacilityEntity.OccupyingFacility = value;
    }

    public Dictionary<IFacility, EntityFacilityData> entityFacilityData
    {
        get => DefaultFacilityEntity.entityFacilityData;
        set => DefaultFacilityEntity.entityFacilityData = value;
    }

    /// <summary>The beginning of all keys under which this dinosaur is saved.</summary>
    public string SAVELOAD_PREFIX => savePrefix + FacilityEntityID;

    public ILevellable LevelableImplementation
    {
        get => levellable!;
        set
        {
            if (levellable is not null) levellable.OnLevelChanged.Remove(RaiseOnLevelChanged);
            levellable = value;
            levellable.OnLevelChanged.Add(RaiseOnLevelChanged);
        }
    }

    public int Level => LevelableImplementation.Level;
    public int MaxLevel => LevelableImplementation.MaxLevel;

    public int CurrentLevelCap
    {
        get => LevelableImplementation.CurrentLevelCap;
        set => LevelableImplementation.CurrentLevelCap = value;
    }

    public int CurrentEvolutionLevel { get; set; }
    public int MaxEvolutionLevel => DifficultyCurves.MAX_EVO_LEVEL;
    public int MinEvolutionLevel => DifficultyCurves.MIN_EVO_LEVEL;

    public int EvolutionPercent
    {
        get;
        set => field = Math.Clamp(value, 0, 100);
    }

    public virtual bool IsSaddled => false;
    public Template Prefab => characterData.prefab;
    public string PrefabName => characterData.prefab.Name;

    /// <summary>From 0 to 1.</summary>
    public float HealthAsPercent => CurrentHealth / Stats.TotalHealth;

    public void ResetHealth() => CurrentHealth = Stats.TotalHealth;

    public int EvolutionLevelCap(int evoLevel)
    {
        var caps = DifficultyCurves.DinoLevelLimitPerEvolution;
        if (evoLevel >= 1 && evoLevel <= caps.Length) return caps[evoLevel - 1];
        return levellable?.MaxLevel ?? caps[^1];
    }

    /// <summary>Raises the level, at most to the cap of the present evolution.</summary>
    public virtual void LevelUp(int levels)
    {
        int cap = EvolutionLevelCap(CurrentEvolutionLevel);
        if (Level < cap) LevelableImplementation.LevelUp(Math.Min(levels, cap - Level));
    }

    /// <summary>Returns false if the dinosaur cannot evolve any further.</summary>
    public virtual bool Evolve(int numEvolutions)
    {
        if (!this.CanEvolve()) return false;

        CurrentEvolutionLevel += numEvolutions;
        CurrentLevelCap = EvolutionLevelCap(CurrentEvolutionLevel);
        EvolutionPercent = 0;
        OnEvolutionChanged.Raise(new(CurrentEvolutionLevel, MaxEvolutionLevel, MinEvolutionLevel));
        return true;
    }

    public virtual void ClampEvolutionLevel() => CurrentEvolutionLevel = Math.Clamp(CurrentEvolutionLevel, MinEvolutionLevel, MaxEvolutionLevel);

    /// <summary>Raises the event of a new level without a change, so that displays refresh.</summary>
    public void FakeLevelChange(int level) => RaiseOnLevelChanged(new(level, level, level));

    /// <summary>
    /// The index of the capture item that this dinosaur needs. 0 is the simplest item. The rarest ones need the last item, so that one more
    /// makes them harder to calm.
    /// </summary>
    public int CalculateCaptureDifficulty(IReadOnlyList<CraftableItem> captureItems) =>
        Math.Clamp(CurrentEvolutionLevel + (int)characterData.Rarity - 2, 0, captureItems.Count - 1);

    public CraftableItem CalculateCaptureItem(IReadOnlyList<CraftableItem> captureItems) => captureItems[CalculateCaptureDifficulty(captureItems)];

    void RaiseOnLevelChanged(OnLevelChangedData change) => OnLevelChanged.Raise(change);

    static Stats StatsOf(CharacterData kind, int level, bool isWild) => isWild
        ? new(kind.CalculateTotalHealthAI(level), kind.CalculateBaseDamageAI(level))
        : new(kind.CalculateTotalHealth(level), kind.CalculateBaseDamage(level));
}
