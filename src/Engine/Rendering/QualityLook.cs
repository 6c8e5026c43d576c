using System.Collections.Immutable;

namespace Engine;

/// <summary>What a quality level means for the picture. Distances are in units.</summary>
public sealed record QualityLook
{
    /// <summary>The size of the picture, as a share of the window's.</summary>
    public required float Resolution { get; init; }

    /// <summary>How late things lose triangles.</summary>
    public required float Detail { get; init; }

    /// <summary>Pixels along one side of the picture that the sun sees; 0 leaves round blots under the animals.</summary>
    public int ShadowSize { get; init; }
    public float ShadowReach { get; init; }

    public required float TreeReach { get; init; }
    public required float PlantReach { get; init; }

    public bool HasSmoothEdges { get; init; }

    /// <summary>Glow, and rays of the sun.</summary>
    public bool HasEffects { get; init; }

    /// <summary>Water shows what stands around it.</summary>
    public bool HasMirror { get; init; }

    static readonly ImmutableArray<QualityLook> levels =
    [
        new() { Resolution = 1, Detail = 0.65f, TreeReach = 420, PlantReach = 240 },
        new() { Resolution = 1, Detail = 0.85f, TreeReach = 520, PlantReach = 330, ShadowSize = 1024, ShadowReach = 38, HasSmoothEdges = true },
        new() { Resolution = 1, Detail = 1.6f, TreeReach = 750, PlantReach = 500, ShadowSize = 2048, ShadowReach = 75, HasSmoothEdges = true,
            HasEffects = true },
        new() { Resolution = 1.5f, Detail = 2.6f, TreeReach = 1000, PlantReach = 800, ShadowSize = 4096, ShadowReach = 110, HasSmoothEdges = true,
            HasEffects = true, HasMirror = true },
    ];

    public static QualityLook Now => levels[Quality.Level];
}
