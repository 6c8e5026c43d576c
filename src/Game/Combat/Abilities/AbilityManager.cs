namespace PexloGames;

/// <summary>
/// The abilities of a fighter. It casts them and notifies the talents of events in the fight. The basic attack and one spell can run
/// at the same time.
/// </summary>
public sealed class AbilityManager
{
    readonly BattleEntity entity;
    readonly SceneObject abilityContainer;
    readonly Dictionary<Type, AbilityBase> abilityDict = [];
    readonly List<Ability> spells;
    readonly List<Talent> talents;

    /// <summary>The second instance of each spell, which runs its casts.</summary>
    readonly Ability?[] casts = new Ability?[DinoClass.MAX_SPELLS];

    /// <summary>
    /// True while an earlier blow's animation still plays, whose end does not end the present one. On an unsteady line the news of another
    /// player's next blow can come that early.
    /// </summary>
    bool isEarlierBlowEnding;

    public AbilityManager(BattleEntity entity)
    {
        this.entity = entity;
        abilityContainer = new SceneObject("AbilityContainer");
        abilityContainer.SetParent(entity.Object, keepWorldPlace: false);
        var kind = entity.dinoClass!;
        BasicAttack = Generate<BasicAttack>(kind.basicAttack);
        talents = [Generate<Talent>(kind.talent1), Generate<Talent>(kind.talent2), Generate<Talent>(kind.talent3), Generate<Talent>(kind.talent4)];
        spells = [Generate<Ability>(kind.spell1), Generate<Ability>(kind.spell2), Generate<Ability>(kind.spell3)];
        AllAbilities = [.. spells, .. talents];
    }

    public BasicAttack BasicAttack { get; }

    /// <summary>The spell that is being cast.</summary>
    public Ability? CurrentSpell { get => field.Alive(); private set; }
    public IReadOnlyList<Ability> Spells => spells;
    public IReadOnlyList<Talent> Talents => talents;

    /// <summary>First the spells, then the talents. The basic attack is not included.</summary>
    public IReadOnlyList<AbilityBase> AllAbilities { get; }

    IEnumerable<Talent> LearntTalents => talents.Where(static talent => talent.Level > 0);

    public bool IsBusy => CurrentSpell is not null || BasicAttack.IsBusy;
    public bool IsChanneling => CurrentSpell is { Channeling: true };

    public T? GetAbility<T>() where T : AbilityBase => abilityDict.GetValueOrDefault(typeof(T)) as T;

    /// <summary>The index that identifies a spell in messages.</summary>
    public int ToSpellID(Ability spell) => spells.FindLastIndex(own => own.GetType() == spell.GetType());

    /// <summary>Negative if more points were spent than the level allows.</summary>
    public int AvailableAbilityPoints()
    {
        int spent = 0;
        for (int i = 0; i < AllAbilities.Count; i++) spent += AllAbilities[i].BaseLevel;
        return entity.Level - spent;
    }

    public bool CanCastBasicAttack() => !BasicAttack.IsBusy && (CurrentSpell is null || IsChanneling);

    public bool CanUseAbility(Ability ability)
    {
        if (entity.Stamina < ability.StaminaCost) return false;
        if (ability is BasicAttack) return CanCastBasicAttack();
        return !(ability is Block ? CurrentSpell is not null : IsBusy) && ability.CanCast();
    }

    public void CastBasicAttack(BattleEntity? target, BasicAttackPacket packet)
    {
        if (BasicAttack.IsBusy) BasicAttack.CatchUp();
        isEarlierBlowEnding = entity.AsBlockable.NextOrCurrentClipContainsAttack;
        BasicAttack.Perform(target, packet);
    }

    /// <summary>Interrupts the current ability, unless it is the same spell of one's own.</summary>
    public void CastAbility(BattleEntity? target, AbilityPacket packet)
    {
        if (!entity.IsAlive || !IsValidAbilitySlot(packet.AbilitySlot)) return;

        CatchUp();
        isEarlierBlowEnding = entity.AsBlockable.NextOrCurrentClipContainsAttack;
        FinishCurrentAbility();
        CurrentSpell = Activate(packet.AbilitySlot);
        CurrentSpell.Perform(target, packet);
    }

    /// <summary>For another player's fighter, before something ends what he does: see <see cref="Ability.CatchUp"/>.</summary>
    public void CatchUp()
    {
        if (BasicAttack.IsBusy) BasicAttack.CatchUp();
        CurrentSpell?.CatchUp();
    }

    /// <summary>What was given to it too early to be learnt again keeps its first level.</summary>
    public void ResetAbilities()
    {
        foreach (var ability in AllAbilities)
        {
            bool wasLearnt = ability.BaseLevel > 0;
            ability.ResetLevel();
            if (wasLearnt && !ability.CanLevelUp(entity)) ability.LevelUp();
        }
    }

    public void ClearTalents() => talents.Clear();

    public void ResetCooldowns()
    {
        foreach (var ability in AllAbilities) ability.CurrentCooldown = 0;
    }

    public void Tick()
    {
        BasicAttack.UpdateCooldown();
        foreach (var spell in spells) spell.UpdateCooldown();
        if (IsBrokenOff) OnAttackAnimationFinished();
        if (CurrentSpell is not { } cast) return;

        cast.ReduceTimeRemaining();
        if (cast.IsTimed && cast.TimeRemaining == 0) Finish(theSpell: true, theAttack: false);
    }

    public void OnReachedCastingFrame()
    {
        if (!entity.IsAlive) return;

        CurrentSpell?.TriggerReachedCastingFrame();
        if (BasicAttack.IsBusy) BasicAttack.TriggerReachedCastingFrame();
    }

    /// <summary>A spell with a duration of its own continues after the animation.</summary>
    public void OnAttackAnimationFinished()
    {
        if (!isEarlierBlowEnding) Finish(CurrentSpell is { IsTimed: false }, BasicAttack.IsBusy);
        isEarlierBlowEnding = false;
    }

    public void OnDamageReceived(BattleEntity? source, float damage)
    {
        foreach (var talent in LearntTalents) talent.OnDamageReceived(source, damage);
        CurrentSpell?.OnDamageReceived(source, damage);
    }

    /// <summary>The spell is notified before the talents, because it may block the attack.</summary>
    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        CurrentSpell?.OnBasicAttackReceived(source, attack);
        foreach (var talent in LearntTalents) talent.OnBasicAttackReceived(source, attack);
        OnDamageReceived(source, attack.Damage);
    }

    public void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        CurrentSpell?.OnBasicAttackGiven(target, attack);
        foreach (var talent in LearntTalents) talent.OnBasicAttackGiven(target, attack);
    }

    public void OnKill(BattleEntity? target)
    {
        foreach (var talent in LearntTalents) talent.OnKill(target);
    }

    /// <summary>Called every ten seconds.</summary>
    public void OnTick()
    {
        foreach (var talent in LearntTalents) talent.OnTick();
    }

    /// <summary>Ends all abilities, so that none continues after the revival.</summary>
    public void OnDead()
    {
        FinishCurrentAbility();
        ResetCooldowns();
    }

    /// <summary>True if somebody was thrown or hidden in the moment of his blow: its animation never begins, so it has no end either.</summary>
    bool IsBrokenOff => (BasicAttack.IsBusy || CurrentSpell is { IsTimed: false }) && entity.Animator is { } animator
        && !animator.GetBool(AnimationManager.ATTACKING) && !entity.AsBlockable.NextOrCurrentClipContainsAttack;

    /// <summary>Another player's spell may still run here although it is over in his own game. Otherwise he could not have cast it again.</summary>
    bool IsValidAbilitySlot(int slot) =>
        slot >= 0 && slot < spells.Count && (CurrentSpell is null || !entity.IsLocalEntity || CurrentSpell.GetType() != spells[slot].GetType());

    Ability Activate(int slot)
    {
        var own = spells[slot];
        own.CurrentCooldown = own.Cooldown;
        var cast = casts[slot].Alive() ?? (casts[slot] = Objects.Copy(own, abilityContainer));
        (cast.BaseLevel, cast.Stacks) = (own.BaseLevel, own.Stacks);
        cast.Object.ActiveSelf = true;
        return cast;
    }

    public void FinishCurrentAbility() => Finish(CurrentSpell is not null, BasicAttack.IsBusy);

    void Finish(bool theSpell, bool theAttack)
    {
        if (theSpell && CurrentSpell is { } cast)
        {
            CurrentSpell = null;
            cast.TriggerComplete();
            cast.Object.ActiveSelf = false;
        }
        if (theAttack) BasicAttack.TriggerComplete();
        if ((theSpell || theAttack) && entity.IsLocalPlayer) entity.TellAbilityIsOver();
    }

    T Generate<T>(Template template) where T : AbilityBase
    {
        var ability = Objects.Copy(template, abilityContainer).Get<T>() ?? throw new InvalidOperationException($"{template} is no {typeof(T).Name}");
        ability.entity = entity;
        ability.OnInitialize();
        return (T)(abilityDict[ability.GetType()] = ability);
    }
}
