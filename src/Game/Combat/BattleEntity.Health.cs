namespace PexloGames;

// Damage, healing, death and return.
partial class BattleEntity
{
    /// <summary>The share with which a beaten dinosaur wakes up at home.</summary>
    public const float healthAfterStoryDeath = 0.1f;

    const float HEAL_FROM_KILL_PERCENT = 0.2f;

    public BattleEntity? LastAttackedBy => combat.LastAttackedBy;

    /// <summary>No blow takes him below this share of his health.</summary>
    public float LeastHealthShare { get; set; }

    public float GetHP() => CurrentHealth;
    public float GetMaxHP() => Stats.TotalHealth;

    /// <summary>Only the game that decides about this fighter changes his health; the others hear of it.</summary>
    public void SetHP(float hp)
    {
        if (IsLocalEntity) UpdateCurrentHealth(Math.Clamp(hp, LeastHealthShare * GetMaxHP(), GetMaxHP()));
    }

    public void ApplyDamage(BattleEntity? source, float damage)
    {
        if (HasBuff(Buff.Invincibility)) return;

        if (source is { isInitialised: true, CurrentSpell.IsSuper: true }) damage *= source.CompanionBuffAmount(CompanionBuff.SuperDamageBoost);
        abilities.OnDamageReceived(source, damage);
        combat.BufferDamage(source, damage);
    }

    /// <summary>What a talent throws back. It calls no talents in turn.</summary>
    public void ApplyReflectDamage(BattleEntity? source, float damage)
    {
        if (!HasBuff(Buff.Invincibility)) combat.BufferDamage(source, damage);
    }

    public void Heal(float heal) => combat.Heal(heal);
    public void Block(float damage) => combat.Block(damage);

    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        if (HasBuff(Buff.Invincibility)) return;

        abilities.OnBasicAttackReceived(source, attack);
        combat.OnBasicAttackReceived(source, attack);
        if (IsLocalMount) UIManager.OnLocalPlayerBasicAttackReceived(source, attack);
    }

    public void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        if (NetworkRoomInfo.IsSurvivalRoom) SurvivalPlayer?.hungerResource.Add(SurvivalResource.FOOD_ON_BASIC_ATTACK, resetTime: true);
        abilities.OnBasicAttackGiven(target, attack);
    }

    /// <summary>The game that decides about the target says so.</summary>
    public void OnKill(BattleEntity target)
    {
        if (NetworkRoomInfo.IsStoryRoom) abilities.OnKill(target);
        if (IsLocalEntity) HealAfterKill();
    }

    /// <summary>Another player's game tells that this fighter has killed somebody.</summary>
    public void OnKillRemote(BattleEntity killedEntity)
    {
        if (!isInitialised)
        {
            Debug.LogWarning("AbilityManager is not initialised");
            return;
        }
        abilities.OnKill(null);
        if (IsLocalEntity)
        {
            if (!NetworkRoomInfo.IsStoryRoom && killedEntity.Dino is { } dino) FoodRewarder.Instance.RewardFoodPVP(dino);
            HealAfterKill();
        }
        SurvivalPlayer?.OnKill(killedEntity);
    }

    public void OnDead(BattleEntity? attacker)
    {
        Dead = true;
        abilities.OnDead();
        status.OnDead();
        AsBlockable.ResetBlockCount();
        SurvivalPlayer?.OnKilled();
        Animator?.Play("Dead");
        Die(attacker, DeathReason);
    }

    public override void Revive(float health)
    {
        base.Revive(health);
        Overlay?.ToggleVisibility(true);
        Dead = false;
        abilities.ResetCooldowns();
        status.ResetBuffs();
        SurvivalPlayer?.OnRevived();
    }

    /// <summary>Back to life after a defeat in the story, with hardly any health.</summary>
    public void RevivePVE() => Revive(GetMaxHP() * healthAfterStoryDeath);

    /// <summary>Only the player's own dinosaurs learn.</summary>
    public void AddEXP(int exp)
    {
        if (IsLocalPlayer && Dino?.dinoBlueprint is PlayerDino dino) dino.experienceBasedLeveller.AddXP(exp);
    }

    void ProcessDeath(BattleEntity? attacker)
    {
        if (attacker is not null) attacker.OnKill(this);
        else Debug.LogError($"Processing death for {Object.Name}: attacker is null, their battle entity must have been destroyed");
        OnDead(attacker);
    }

    /// <summary>-1 for a fight, 0 for hunger, 1 for thirst.</summary>
    int DeathReason => SurvivalPlayer is not { } survivor ? -1 : survivor.hungerResource.Value <= 0 ? 0 : survivor.thirstResource.Value <= 0 ? 1 : -1;

    void HealAfterKill()
    {
        if (!Game.InBattleTutorial()) combat.Heal(MathF.Ceiling(HEAL_FROM_KILL_PERCENT * GetMaxHP()));
    }
}
