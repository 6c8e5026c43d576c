namespace PexloGames;

/// <summary>The size and the range of a target.</summary>
public interface ITargetData : IComponent
{
    float Radius { get; }

    /// <summary>Beyond this distance it is no longer the target.</summary>
    float MaxTargetDistance { get; }
}
