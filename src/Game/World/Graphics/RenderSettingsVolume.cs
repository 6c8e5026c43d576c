namespace PexloGames;

/// <summary>A place with its own fog, light and shader values. A camera gets a blend of the two nearest places.</summary>
public sealed partial class RenderSettingsVolume : Component
{
    static readonly PerGame<float> factor = new(() => 1);
    static readonly PerGame<List<RenderSettingsVolume>> active = new(() => []);

    public Colour fogColor = new(0.5f, 0.5f, 0.5f);

    /// <summary>A share of the fog's end, at which the fog begins. The end depends on the player's view distance.</summary>
    public float fogStart;
    public float fogEnd = 300;

    /// <summary>Global shader values. Every name may appear only once.</summary>
    public List<MaterialPropertyInfo> globalProperties = [];

    readonly Dictionary<string, MaterialPropertyInfo> globalPropertyCache = [];

    /// <summary>The distance at which linear fog ends.</summary>
    public static float FogDistanceFactor { get => factor.Value; set => factor.Value = value; }

    /// <summary>Called for a camera before it draws.</summary>
    public static void UpdateRenderSettings(Vector3 position)
    {
        RenderSettingsVolume? nearest = null, second = null;
        float toNearest = float.MaxValue, toSecond = float.MaxValue;
        foreach (var volume in active.Value)
        {
            float distance = Vector3.Distance(position, volume.Object.Position);
            if (distance <= toNearest) (second, toSecond, nearest, toNearest) = (nearest, toNearest, volume, distance);
            else if (distance <= toSecond) (second, toSecond) = (volume, distance);
        }
        nearest.Alive()?.Apply(second, toSecond > 0 ? toNearest / toSecond / 2 : 0);
    }

    protected override void OnEnabled()
    {
        active.Value.Add(this);
        globalPropertyCache.Clear();
        foreach (var property in globalProperties)
            if (!globalPropertyCache.TryAdd(property.Name, property)) Debug.LogError($"{Object.Name} sets {property.Name} twice", this);
    }

    protected override void OnDisabled() => active.Value.Remove(this);

    void Apply(RenderSettingsVolume? second, float weight)
    {
        var other = second ?? this;
        Fog.Colour = Evening.Haze(fogColor.Toward(other.fogColor, weight));
        float start = float.Lerp(fogStart, other.fogStart, weight), end = float.Lerp(fogEnd, other.fogEnd, weight);
        (Fog.Start, Fog.End) = (end == 0 ? 0 : start / end * FogDistanceFactor, FogDistanceFactor);

        foreach (var property in globalProperties)
            if (other.globalPropertyCache.TryGetValue(property.Name, out var next)) property.BlendGlobal(next, weight);
            else property.ApplyGlobal();
    }
}
