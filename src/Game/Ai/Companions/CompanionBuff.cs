namespace PexloGames;

/// <summary>What a companion does for its owner.</summary>
public enum CompanionBuff { None, Healing, BasicAttackBoost, SuperDamageBoost, StaminaRegen, SpeedBoost }
