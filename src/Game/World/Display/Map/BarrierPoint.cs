namespace PexloGames;

/// <summary>A corner of the playing field in a match. The names of the objects give the order.</summary>
public sealed class BarrierPoint : Component;
