namespace PexloGames;

/// <summary>What an environment scene is to the game: for whom it is meant, and who lives in it.</summary>
[Unfinished("quests cannot put dinosaurs into it")]
public sealed class Area : Component
{
    static readonly PerGame<List<Area>> areas = new(() => []);
    static readonly PerGame<Action<Area>?> added = new(() => null), removed = new(() => null);

    /// <summary>The lowest and the highest rank of the player.</summary>
    public Vector2 intendedPlayerLevelRange = new(1, 10);
    public AreaKey areaKey;
    public DinoRuntimeSet? dinoRuntimeSet;

    /// <summary>In the order in which they started.</summary>
    public static List<Area> Areas => areas.Value;
    public static event Action<Area>? OnAreaAdded { add => added.Value += value; remove => added.Value -= value; }
    public static event Action<Area>? OnAreaRemoved { add => removed.Value += value; remove => removed.Value -= value; }

    public AreaKey AreaKey => areaKey;

    public DinoRuntimeSet? DinoRuntimeSet
    {
        get
        {
            if (dinoRuntimeSet is null) Debug.LogError("dinoRuntimeSet has not been assigned for this area!!!", this);
            return dinoRuntimeSet;
        }
    }

    protected override void OnStarted()
    {
        Areas.Add(this);
        added.Value?.Invoke(this);
    }

    protected override void OnDestroyed()
    {
        if (Areas.Remove(this)) removed.Value?.Invoke(this);
    }
}
