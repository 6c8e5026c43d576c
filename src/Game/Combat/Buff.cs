namespace PexloGames;

/// <summary>Temporary effects on a fighter.</summary>
public enum Buff { None, Hit, Stun, Slow, Invincibility, Fear, Haste, Bleed, FreezeCasting }
