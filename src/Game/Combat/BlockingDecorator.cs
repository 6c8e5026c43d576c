namespace PexloGames;

/// <summary>Answers questions about a fighter's attack for those who want to block it. If the fighter was destroyed, every answer is negative.</summary>
public sealed class BlockingDecorator(BattleEntity entity, AbilityManager abilityManager)
{
    readonly BlockingService blocking = new(entity);

    public BasicAttack BasicAttack => abilityManager.BasicAttack;
    public bool IsDestroyed => !entity.IsAlive;

    public bool IsAttacking => !IsDestroyed && blocking.IsAttacking;
    public bool InBlockingWindow => !IsDestroyed && blocking.InBlockingWindow;

    /// <summary>True while a block would hold off its blow.</summary>
    public bool CanBeBlocked => IsAttacking && InBlockingWindow;

    public bool IsPastCastingFrame => !IsDestroyed && blocking.IsPastCastingFrame;

    /// <summary>True if it attacks or is changing to the attack animation.</summary>
    public bool NextOrCurrentClipContainsAttack => !IsDestroyed && blocking.NextOrCurrentClipContainsAttack;

    /// <summary>True if the attack is aimed at the local player.</summary>
    public bool IsCastingBasicAttackOnUs => !IsDestroyed && BasicAttack.IsBusy && BasicAttack.Target?.IsLocalPlayer == true;

    public float normProgressInBlockingWindow => blocking.normProgressInBlockingWindow;

    /// <summary>Seconds from the beginning of an attack until it hits, for the bite (0) or the tail (1).</summary>
    public float GetAttackAnimCastingFrame(int index) => blocking.GetAttackAnimCastingFrame(index);

    /// <summary>Seconds until the current attack hits.</summary>
    public float GetTimeBeforeCastingFrame() => IsDestroyed ? 0 : blocking.GetTimeBeforeCastingFrame();

    public bool IsCastingSpellOtherThanBlock() => !IsDestroyed && abilityManager.CurrentSpell.Alive() is not (null or Abilities.Block);
    public bool IsBlockCoolingDown() => !IsDestroyed && abilityManager.GetAbility<Block>() is { CurrentCooldown: > 0 };

    // The number of blocks in the fighter's own current chain.
    public int GetBlockCount() => blocking.BlockCount;
    public void SetBlockCount(int count) => blocking.BlockCount = count;
    public void IncrementBlockCount() => blocking.BlockCount++;
    public void ResetBlockCount() => blocking.BlockCount = 0;
    public bool IsAtLastBlock => blocking.IsAtLastBlock;
    public bool HasSpentAllBlocks() => !IsDestroyed && blocking.HasSpentAllBlocks;
}
