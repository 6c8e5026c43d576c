namespace PexloGames;

/// <summary>
/// The most stamina that another player's fighter can have. Only his own game knows what he has blocked, so here he gets the reward for every
/// attack on him.
/// </summary>
sealed class MostStamina
{
    const float inaccuracy = 0.05f;

    float stamina = 1, rewards;
    double since;

    /// <summary>Somebody has attacked him. He blocks it when it lands, and may spend stamina until then, so it does not go to waste if he has all of it now.</summary>
    public void Reward(BattleEntity fighter) => rewards += Block.RewardOf(fighter);

    /// <summary>After a defeat, or in another saddle, he has at least as much as everybody.</summary>
    public void BeginAnew() => stamina = MathF.Max(stamina, EntityStamina.defaultStaminaAmount);

    /// <summary>Returns false if he can't have that much.</summary>
    public bool Pay(BattleEntity fighter, float cost, double now)
    {
        float regained = (float)Math.Min(1, (now - since) * EntityStamina.fastStaminaRegenRate);
        (stamina, since) = (MathF.Min(1, stamina + regained * fighter.CompanionBuffAmount(CompanionBuff.StaminaRegen)) + rewards, now);
        rewards = 0;
        bool isEnough = stamina + inaccuracy >= cost;
        stamina = Math.Clamp(isEnough ? stamina - cost : stamina, 0, 1);
        return isEnough;
    }
}
