namespace PexloGames;

/// <summary>The component of an environment scene that knows its herds and resources and the ranks it is meant for.</summary>
public sealed partial class Area : Component
{
    const float highestStrength = 90;

    static readonly PerGame<List<Area>> areas = new(() => []);
    static readonly PerGame<Signal<Area>> added = new(() => new()), removed = new(() => new());

    public CraftingResourceManager? craftingResourceManager;

    /// <summary>The lowest and highest rank of players. Used only for areas that are not in <see cref="AreaProgressionData"/>.</summary>
    public Vector2Int intendedPlayerLevelRange = new(1, 10);
    public AreaKey areaKey;

    /// <summary>Not set for areas whose list belongs to <see cref="AreaData"/>.</summary>
    public DinoRuntimeSet? dinoRuntimeSet;

    readonly List<Dino> dinos = [];
    DinoMob[]? herds;
    Vector2 dinoStrengthRange;

    /// <summary>In the order in which they were loaded.</summary>
    public static List<Area> Areas => areas.Value;
    public static Signal<Area> OnAreaAdded => added.Value;
    public static Signal<Area> OnAreaRemoved => removed.Value;

    /// <summary>All herds that live in it, sorted from the weakest to the strongest.</summary>
    public DinoMob[] dinoMobs => herds ??= [.. Object.GetAllBelow<DinoMob>(alsoInactive: true).OrderBy(static mob => mob.strengthRange.X + mob.strengthRange.Y)];

    public AreaKey AreaKey => areaKey;
    public CraftingResourceManager? CraftingResourceManager => craftingResourceManager.Alive();
    public Vector2Int IntendedPlayerLevelRange => Listed?.intendedPlayerLevelRange ?? intendedPlayerLevelRange;

    public DinoRuntimeSet? DinoRuntimeSet
    {
        get
        {
            dinoRuntimeSet ??= Listed?.dinos;
            if (dinoRuntimeSet is null) Debug.LogError("dinoRuntimeSet has not been assigned for this area!!!", this);
            return dinoRuntimeSet;
        }
    }

    /// <summary>The dinosaurs of all herds. Every call fills and returns the same list.</summary>
    public List<Dino> CurrentDinos
    {
        get
        {
            dinos.Clear();
            foreach (var mob in dinoMobs) dinos.AddRange(mob.CurrentDinos);
            return dinos;
        }
    }

    /// <summary>The lowest and the highest strength of dinosaurs in the area.</summary>
    public Vector2 DinoStrengthRange
    {
        get
        {
            if (dinoStrengthRange != Vector2.Zero) return dinoStrengthRange;

            dinoStrengthRange = new(float.PositiveInfinity, 0);
            foreach (var mob in dinoMobs)
                dinoStrengthRange = new(MathF.Min(dinoStrengthRange.X, mob.strengthRange.X), MathF.Max(dinoStrengthRange.Y, mob.strengthRange.Y));
            return dinoStrengthRange;
        }
    }
    public List<CharacterData> GetDinoVarietiesInArea() =>
        [.. dinoMobs.SelectMany(static mob => mob.dinoIdsToSpawn).Select(static id => CharacterDataContainer.GetCharacterData((int)id)).Distinct()];

    AreaData? Listed => AreaProgressionData.Instance.GetAreaData(this);

    /// <summary>Creates a dinosaur in the herd whose levels fit.</summary>
    public Dino? SpawnDinoInArea(CharacterData dinoToSpawn, int dinoLevel, int evolutionLevel)
    {
        if (MobFor(dinoLevel) is { } mob) return mob.SpawnDinoIntoMob(dinoToSpawn, dinoLevel, evolutionLevel, isDisplayDino: false);
        Debug.Log("Could not determine what mob to spawn the dino in");
        return null;
    }

    /// <summary>Creates a dinosaur without AI in a herd that is not too strong for the player.</summary>
    public Dino? SpawnDisplayDinoInAreaPlayerIsUpTo(int playerLevel, CharacterData dinoToSpawn, int dinoLevel, int evolutionLevel) =>
        GetMobPlayerIsUpTo(playerLevel)?.SpawnDinoIntoMob(dinoToSpawn, dinoLevel, evolutionLevel, isDisplayDino: true);

    /// <summary>Null if all herds are too strong for the player.</summary>
    public Vector3? GetPositionInMobSpawnThatPlayerIsUpTo(int playerLevel) => GetMobPlayerIsUpTo(playerLevel)?.GetRandomSpawnPoint();

    internal DinoMob? GetMobPlayerIsUpTo(int playerLevel)
    {
        float strength = Math.Clamp(highestStrength / DifficultyCurves.MAX_PLAYER_LEVEL * playerLevel, 1, highestStrength);
        var range = DinoStrengthRange;
        var found = strength <= range.X ? dinoMobs.FirstOrDefault()
            : strength >= range.Y ? dinoMobs.LastOrDefault()
            : Array.Find(dinoMobs, mob => mob.strengthRange.X <= strength && strength <= mob.strengthRange.Y);
        if (found.Alive() is { } mob) return mob;
        Debug.LogError("An error occured trying to find the mob that the player could battle fairly");
        return null;
    }

    protected override void OnStarted()
    {
        Areas.Add(this);
        added.Value.Raise(this);
    }

    protected override void OnDestroyed()
    {
        if (Areas.Remove(this)) removed.Value.Raise(this);
    }

    DinoMob? MobFor(int dinoLevel)
    {
        if (dinoLevel < DinoStrengthRange.X) return dinoMobs.FirstOrDefault();
        return Array.Find(dinoMobs, mob => mob.strengthRange.X < dinoLevel && dinoLevel < mob.strengthRange.Y) ?? dinoMobs.LastOrDefault();
    }
}
