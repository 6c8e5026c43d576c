namespace PexloGames;

/// <summary>What everybody must know of a spell that is cast.</summary>
[Unfinished("cannot be sent")]
public sealed record AbilityPacket(int TargetID, int AbilitySlot, bool Succeeded);
