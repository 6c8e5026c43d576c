namespace PexloGames;

/// <summary>What can be done to a fighter for a while.</summary>
public enum Buff { None, Hit, Stun, Slow, Invincibility, Fear, Haste, Bleed, FreezeCasting }
