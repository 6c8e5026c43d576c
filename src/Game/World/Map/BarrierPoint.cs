namespace PexloGames;

/// <summary>A corner of the playing field in a match. Its object's name is its order.</summary>
public sealed class BarrierPoint : Component;
