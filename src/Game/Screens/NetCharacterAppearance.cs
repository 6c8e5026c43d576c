namespace PexloGames;

/// <summary>The look of a rider, the same for everybody.</summary>
[Unfinished("all look alike")]
public sealed class NetCharacterAppearance : Component;
