namespace PexloGames;

/// <summary>The bonus that a companion gives.</summary>
public enum CompanionBuff { None, Healing, BasicAttackBoost, SuperDamageBoost, StaminaRegen, SpeedBoost }
