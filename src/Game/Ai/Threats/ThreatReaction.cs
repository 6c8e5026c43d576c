namespace PexloGames;

/// <summary>A wild dinosaur's reaction to somebody it has noticed. The two with Monitor wait until he comes too near.</summary>
public enum ThreatReaction { Flee, Attack, MonitorFlee, MonitorAttack, None }
