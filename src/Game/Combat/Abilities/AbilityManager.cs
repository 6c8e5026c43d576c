namespace PexloGames;

/// <summary>
/// A fighter's abilities: which he has, which he uses now, and what his talents hear of the fight. The attack and one spell can go on
/// side by side.
/// </summary>
public sealed class AbilityManager
{
    readonly BattleEntity entity;
    readonly SceneObject abilityContainer;
    readonly Dictionary<Type, AbilityBase> abilityDict = [];
    readonly List<Ability> spells;
    readonly List<Talent> talents;

    /// <summary>The second one of each spell, on which its casts run.</summary>
    readonly Ability?[] casts = new Ability?[DinoClass.MAX_SPELLS];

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

    /// <summary>The one that is being cast.</summary>
    public Ability? CurrentSpell { get => field.Alive(); private set; }
    public IReadOnlyList<Ability> Spells => spells;
    public IReadOnlyList<Talent> Talents => talents;

    /// <summary>Spells, then talents. The attack is none of them.</summary>
    public IReadOnlyList<AbilityBase> AllAbilities { get; }

    public bool IsBusy => CurrentSpell is not null || BasicAttack.IsBusy;
    public bool IsChanneling => CurrentSpell is { Channeling: true };

    public T? GetAbility<T>() where T : AbilityBase => abilityDict.GetValueOrDefault(typeof(T)) as T;

    /// <summary>The place that other games know a spell by.</summary>
    public int ToSpellID(Ability spell) => spells.FindLastIndex(own => own.GetType() == spell.GetType());

    /// <summary>Below 0 when more were spent than the level allows.</summary>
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

    public void CastBasicAttack(BattleEntity? target, BasicAttackPacket packet) => BasicAttack.Perform(target, packet);

    /// <summary>Ends what went on before. The same spell cannot interrupt itself.</summary>
    public void CastAbility(BattleEntity? target, AbilityPacket packet)
    {
        if (!entity.IsAlive || !IsValidAbilitySlot(packet.AbilitySlot)) return;

        Finish(CurrentSpell is not null, BasicAttack.IsBusy);
        CurrentSpell = Activate(packet.AbilitySlot);
        CurrentSpell.Perform(target, packet);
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
        if (CurrentSpell is not { } cast) return;

        cast.ReduceTimeRemaining();
        if (cast.Duration > 0 && cast.TimeRemaining == 0) Finish(theSpell: true, theAttack: false);
    }

    public void OnReachedCastingFrame()
    {
        if (!entity.IsAlive) return;

        CurrentSpell?.TriggerReachedCastingFrame();
        if (BasicAttack.IsBusy) BasicAttack.TriggerReachedCastingFrame();
    }

    /// <summary>A spell that lasts for a time of its own goes on.</summary>
    public void OnAttackAnimationFinished() => Finish(CurrentSpell is { Duration: 0 }, BasicAttack.IsBusy);

    public void OnDamageReceived(BattleEntity? source, float damage)
    {
        foreach (var talent in talents)
            if (talent.Level > 0) talent.OnDamageReceived(source, damage);
        CurrentSpell?.OnDamageReceived(source, damage);
    }

    /// <summary>The spell comes first: it may block the blow.</summary>
    public void OnBasicAttackReceived(BattleEntity source, BasicAttack attack)
    {
        CurrentSpell?.OnBasicAttackReceived(source, attack);
        foreach (var talent in talents)
            if (talent.Level > 0) talent.OnBasicAttackReceived(source, attack);
        OnDamageReceived(source, attack.Damage);
    }

    public void OnBasicAttackGiven(BattleEntity target, BasicAttack attack)
    {
        CurrentSpell?.OnBasicAttackGiven(target, attack);
        foreach (var talent in talents)
            if (talent.Level > 0) talent.OnBasicAttackGiven(target, attack);
    }

    public void OnKill(BattleEntity? target)
    {
        foreach (var talent in talents)
            if (talent.Level > 0) talent.OnKill(target);
    }

    /// <summary>Every ten seconds.</summary>
    public void OnTick()
    {
        foreach (var talent in talents)
            if (talent.Level > 0) talent.OnTick();
    }

    /// <summary>Nothing that he has begun goes on in his next life.</summary>
    public void OnDead()
    {
        Finish(CurrentSpell is not null, BasicAttack.IsBusy);
        ResetCooldowns();
    }

    bool IsValidAbilitySlot(int slot) =>
        slot >= 0 && slot < spells.Count && (CurrentSpell is null || CurrentSpell.GetType() != spells[slot].GetType());

    Ability Activate(int slot)
    {
        var own = spells[slot];
        own.CurrentCooldown = own.Cooldown;
        var cast = casts[slot].Alive() ?? (casts[slot] = Objects.Copy(own, abilityContainer));
        (cast.BaseLevel, cast.Stacks) = (own.BaseLevel, own.Stacks);
        cast.Object.ActiveSelf = true;
        return cast;
    }

    void Finish(bool theSpell, bool theAttack)
    {
        if (theSpell && CurrentSpell is { } cast)
        {
            CurrentSpell = null;
            cast.TriggerComplete();
            cast.Object.ActiveSelf = false;
        }
        if (theAttack) BasicAttack.TriggerComplete();
        if ((theSpell || theAttack) && entity.IsLocalPlayer) entity.AbilityComplete?.Invoke();
    }

    T Generate<T>(Template template) where T : AbilityBase
    {
        var ability = Objects.Copy(template, abilityContainer).Get<T>() ?? throw new InvalidOperationException($"{template} is no {typeof(T).Name}");
        ability.entity = entity;
        ability.OnInitialize();
        return (T)(abilityDict[ability.GetType()] = ability);
    }
}
