namespace PexloGames;

/// <summary>How big something is that can be walked up to.</summary>
public interface ITargetData : IComponent
{
    float Radius { get; }

    /// <summary>Beyond this it is no longer held as a target.</summary>
    float MaxTargetDistance { get; }
}
