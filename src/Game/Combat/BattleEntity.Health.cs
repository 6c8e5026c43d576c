namespace PexloGames;

// Damage, healing, defeat and revival.
partial class BattleEntity
{
    /// <summary>The share of its health with which a defeated dinosaur recovers at home.</summary>
    public const float healthAfterStoryDeath = 0.1f;

    const float HEAL_FROM_KILL_PERCENT = 0.2f;

    public BattleEntity? LastAttackedBy => combat.LastAttackedBy;

    /// <summary>True if this one began anew after that, so that an attack from before does not concern him.</summary>
    public bool HasBegunAnewSince(double serviceTime) => IsLocalEntity && combat.BegunAt > serviceTime;

    /// <summary>Damage never takes the health below this share. Tutorials use it to keep a fighter alive.</summary>
    public float LeastHealthShare { get; set; }

    public float GetHP() => CurrentHealth;
    public float GetMaxHP() => Stats.TotalHealth;

    /// <summary>Changes the health only in the game that controls the fighter. The others receive the new value.</summary>
    public void SetHP(float hp)
    {
        if (IsLocalEntity) UpdateCurrentHealth(Math.Clamp(hp, LeastHealthShare * GetMaxHP(), GetMaxHP()));
    }

    /// <summary>Also true while his player still looks at the loading screen, although others may see him there already.</summary>
    bool IsUntouchable => HasBuff(Buff.Invincibility) || SceneLoader.IsTravelling && Game.LocalRider?.CurrentBattleEntity == this;

    public void ApplyDamage(BattleEntity? source, float damage)
    {
        if (IsUntouchable) return;

        if (source is { isInitialised: true, CurrentSpell.IsSuper: true }) damage *= source.CompanionBuffAmount(CompanionBuff.SuperDamageBoost);
        abilities.OnDamageReceived(source, damage);
        combat.BufferDamage(source, damage);
    }

    /// <summary>Damage from a talent that reflects attacks. It triggers no other talents.</summary>
    public void ApplyReflectDamage(BattleEntity? source, float damage)
    {
        if (!IsUntouchable) combat.BufferDamage(source, damage);
    }

    /// <summary>Shows the impact of a hard blow. It neither hurts nor interrupts him.</summary>
    /// <param name="way">The direction in which he is pushed.</param>
    public void Reel(BattleEntity source, Vector3 way, float force)
    {
        if (!IsUntouchable) combat.Reel(source, way, force);
    }

    public void Heal(float heal) => combat.Heal(heal);
    public void Block(float damage) => combat.Block(damage);

    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        if (IsUntouchable) return;

        abilities.OnBasicAttackReceived(source, attack);
        combat.OnBasicAttackReceived(source, attack);
        if (IsLocalMount) UIManager.OnLocalPlayerBasicAttackReceived(source, attack);
    }

    public void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        if (NetworkRoomInfo.IsSurvivalRoom) SurvivalPlayer?.hungerResource.Add(SurvivalResource.FOOD_ON_BASIC_ATTACK, resetTime: true);
        abilities.OnBasicAttackGiven(target, attack);
    }

    /// <summary>Called in the game that controls the target.</summary>
    public void OnKill(BattleEntity target)
    {
        if (NetworkRoomInfo.IsStoryRoom) abilities.OnKill(target);
        if (IsLocalEntity) HealAfterKill();
    }

    /// <summary>Called when another player's game reports that this fighter has defeated somebody.</summary>
    public void OnKillRemote(BattleEntity killedEntity)
    {
        if (!isInitialised)
        {
            Debug.Log("AbilityManager is not initialised");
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
        EndDeeds();
        SurvivalPlayer?.OnKilled();
        Animator?.Play("Dead");
        if (Animator.Alive() is { } body) Start(SinkDown(body.Object));
        Die(attacker, SurvivalPlayer?.Lack ?? DeathReason.None);
    }

    /// <summary>Without legs that make up for a steep slope, the body would hang above it.</summary>
    IEnumerator<Wait> SinkDown(SceneObject body)
    {
        const float degreesPerSecond = 30;

        var onGround = TerrainUtility.GetLyingRotation(body);
        while (Dead && body.IsAlive)
        {
            body.Rotation = Turn.Toward(body.Rotation, onGround, degreesPerSecond * Time.Delta);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Ends all that he does and suffers, so that nothing of it goes on after his revival. Every game does that for itself.</summary>
    public void EndDeeds()
    {
        if (!isInitialised) return;

        abilities.OnDead();
        status.OnDead();
        combat.Forget();
        AsBlockable.ResetBlockCount();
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

    /// <summary>Revives a fighter after a defeat in the story, with little health.</summary>
    public void RevivePVE() => Revive(GetMaxHP() * healthAfterStoryDeath);

    void CheckAndProcessDeath(BattleEntity? attacker)
    {
        if (!HasNoHealth || !IsLocalEntity || IsOnlyShown) return;

        Log.Info($"Defeated: {NameInLog}, by {attacker?.NameInLog ?? "nobody"}");
        if (attacker is not null) attacker.OnKill(this);
        else Debug.Log($"Processing death for {Object.Name}: attacker is null, their battle entity must have been destroyed");
        OnDead(attacker);
    }

    string NameInLog => IsLocalPlayer ? "the player" : Object.Name;

    void HealAfterKill()
    {
        if (!Game.InBattleTutorial()) combat.Heal(MathF.Ceiling(HEAL_FROM_KILL_PERCENT * GetMaxHP()));
    }
}
