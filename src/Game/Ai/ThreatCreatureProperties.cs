namespace PexloGames;

/// <summary>How dangerous a creature looks to others.</summary>
[Unfinished("nobody is afraid")]
public sealed class ThreatCreatureProperties : Component;
