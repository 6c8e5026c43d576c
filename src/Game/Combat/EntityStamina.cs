/*
 * Holds a fighter's stamina as a share from 0 to 1 and refills it in Tick by elapsed time, rate
 * and companion buff. For the local mount, Tick also reports to UIManager when the value crosses
 * the amount needed for a heavy attack.
 */
namespace PexloGames;

/// <summary>The stamina that abilities cost. It recovers by itself.</summary>
public sealed class EntityStamina(BattleEntity entity)
{
    public const float defaultStaminaRegenRate = 0.01f, neededForHeavyAttack = 0.5f, defaultStaminaAmount = 0.5f;

    /// <summary>Stamina recovers faster if it is nearly empty, and outside fights.</summary>
    public const float fastStaminaRegenRate = 0.02f;
    const float nearlyEmpty = 0.05f;

    float prevStamina = defaultStaminaAmount;

    /// <summary>From 0 to 1.</summary>
    public float Stamina
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = defaultStaminaAmount;

    public void SetStaminaToDefaultAmount() => Stamina = defaultStaminaAmount;

    public void Tick()
    {
        // Below 0.05 recovery is fast everywhere, but being out of combat helps only in a story
        // room. Without a companion buff, going from 0.5 to 1 takes 50 seconds at the default rate
        // and 25 at the fast one.
        bool isFast = Stamina < nearlyEmpty || !entity.InCombat && NetworkRoomInfo.IsStoryRoom;
        Stamina += Time.Delta * (isFast ? fastStaminaRegenRate : defaultStaminaRegenRate) * entity.CompanionBuffAmount(CompanionBuff.StaminaRegen);
        if (entity.IsLocalMount) TellHeavyAttack();
        // Stored after the comparison, so that stamina spent between two ticks is noticed as well.
        prevStamina = Stamina;
    }

    void TellHeavyAttack()
    {
        if (Stamina > neededForHeavyAttack && prevStamina < neededForHeavyAttack) UIManager.OnHeavyAttackStaminaReqReached();
        else if (Stamina < neededForHeavyAttack && prevStamina > neededForHeavyAttack) UIManager.OnHeavyAttackStaminaReqDepleted();
    }
}
