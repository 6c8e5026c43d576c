using System.Collections.Immutable;

namespace Engine;

/// <summary>The settings of the renderer for a quality level. Distances are in units.</summary>
public sealed record QualityLook
{
    /// <summary>The resolution of the picture, as a share of the window's.</summary>
    public required float Resolution { get; init; }

    /// <summary>A factor for the distances at which models lose detail.</summary>
    public required float Detail { get; init; }

    /// <summary>The resolution of the shadow map. With 0, animals have round shadows only.</summary>
    public int ShadowSize { get; init; }
    public float ShadowReach { get; init; }

    public required float TreeReach { get; init; }
    public required float PlantReach { get; init; }

    public bool HasSmoothEdges { get; init; }

    /// <summary>True for glow and rays of the sun.</summary>
    public bool HasEffects { get; init; }

    /// <summary>True if water reflects its surroundings.</summary>
    public bool HasMirror { get; init; }

    static readonly ImmutableArray<QualityLook> levels =
    [
        new() { Resolution = 1, Detail = 0.58f, TreeReach = 365, PlantReach = 200 },
        new() { Resolution = 1, Detail = 0.85f, TreeReach = 520, PlantReach = 330, ShadowSize = 1024, ShadowReach = 38, HasSmoothEdges = true },
        new() { Resolution = 1, Detail = 1.6f, TreeReach = 750, PlantReach = 500, ShadowSize = 2048, ShadowReach = 75, HasSmoothEdges = true,
            HasEffects = true },
        new() { Resolution = 1.5f, Detail = 2.6f, TreeReach = 1000, PlantReach = 800, ShadowSize = 4096, ShadowReach = 110, HasSmoothEdges = true,
            HasEffects = true, HasMirror = true },
    ];

    public static QualityLook Now => levels[Quality.Level];
}
