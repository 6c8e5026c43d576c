namespace PexloGames;

/// <summary>
/// The most stamina that another player's fighter can have. Only his own game knows what he has blocked, so here he gets the reward for every
/// attack on him.
/// </summary>
sealed class MostStamina
{
    const float inaccuracy = 0.05f;

    float stamina = 1;
    double since;

    /// <summary>Somebody has attacked him.</summary>
    public void Reward(BattleEntity fighter) => stamina = MathF.Min(1, stamina + Block.RewardOf(fighter));

    /// <summary>After a defeat, or in another saddle, he has at least as much as everybody.</summary>
    public void BeginAnew() => stamina = MathF.Max(stamina, EntityStamina.defaultStaminaAmount);

    /// <summary>Returns false if he can't have that much.</summary>
    public bool Pay(BattleEntity fighter, float cost, double now)
    {
        float regained = (float)Math.Min(1, (now - since) * EntityStamina.fastStaminaRegenRate);
        (stamina, since) = (MathF.Min(1, stamina + regained * fighter.CompanionBuffAmount(CompanionBuff.StaminaRegen)), now);
        if (stamina + inaccuracy < cost) return false;

        stamina = MathF.Max(0, stamina - cost);
        return true;
    }
}
