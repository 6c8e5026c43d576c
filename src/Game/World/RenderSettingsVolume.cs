namespace PexloGames;

/// <summary>A part of the world with fog of its own.</summary>
[Unfinished("its fog is not drawn")]
public sealed class RenderSettingsVolume : Component
{
    static readonly PerGame<float> factor = new(() => 1);

    /// <summary>All distances of the fog are meant for this one.</summary>
    public static float FogDistanceFactor { get => factor.Value; set => factor.Value = value; }
}
