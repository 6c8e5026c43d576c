namespace PexloGames;

/// <summary>What a player is in a match against others.</summary>
[Unfinished("there are no matches")]
public sealed class PvPPlayer : Component;
