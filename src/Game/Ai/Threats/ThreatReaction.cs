namespace PexloGames;

/// <summary>What a wild dinosaur makes of somebody whom it has noticed. The monitoring ones wait until he comes too near.</summary>
public enum ThreatReaction { Flee, Attack, MonitorFlee, MonitorAttack, None }
