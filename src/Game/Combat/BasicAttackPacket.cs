namespace PexloGames;

/// <summary>What everybody must know of a blow: the luck of it is the same everywhere.</summary>
[Unfinished("cannot be sent")]
public sealed record BasicAttackPacket(int TargetID, int Anim, int Roll, bool IsHeavy);
