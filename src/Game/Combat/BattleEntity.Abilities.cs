namespace PexloGames;

// The fighter's abilities, stamina and buffs.
partial class BattleEntity
{
    public bool IsProcessingAbility => isInitialised && abilities.IsBusy;
    public bool Stunned => HasBuff(Buff.Stun);
    public BasicAttack? BasicAttack => isInitialised ? abilities.BasicAttack : null;
    public Ability? CurrentSpell => abilities.CurrentSpell;
    public IReadOnlyList<Ability> Spells => abilities.Spells;
    public IReadOnlyList<Talent> Talents => abilities.Talents;
    public int AbilityPoints => abilities.AvailableAbilityPoints();
    public float SlowToFastAttackRatio => combat.SlowToFastAttackRatio;
    public float ShortestAttack => combat.ShortestAttack;
    public TeamNumber Team => team.Team;

    /// <summary>From 0 to 1.</summary>
    public float Stamina
    {
        get => stamina.Stamina;
        set => stamina.Stamina = value;
    }

    public void SetStaminaToDefaultAmount() => stamina.SetStaminaToDefaultAmount();

    public bool HasBuff(Buff buff) => isInitialised && status.HasBuff(buff);
    public void ApplyBuff(Buff buff, float time) => status.ApplyBuff(buff, time);

    public bool IsAlly(BattleEntity e) => team.IsAlly(e);
    public bool IsEnemy(BattleEntity e) => team.IsEnemy(e);

    public IReadOnlyList<AbilityBase> AllAbilities() => abilities.AllAbilities;
    public IEnumerable<AbilityBase> AllNonBasicAbilities() => abilities.AllAbilities.Where(ability => !ability.IsBasicAbility);
    public T? GetAbility<T>() where T : AbilityBase => abilities.GetAbility<T>();
    public int ToSpellID(Ability spell) => abilities.ToSpellID(spell);
    public void ResetAbilities() => abilities.ResetAbilities();
    public void ClearTalents() => abilities.ClearTalents();

    public bool CanUseAbility(Ability ability) => abilities.CanUseAbility(ability) && !Stunned && !IsDead;
    public void UseAbility(Ability ability, BattleEntity? target) => combat.UseAbility(ability, target);
    public void UseBasicAttack(BattleEntity? target) => combat.UseBasicAttack(target);
    public void CastAbility(BattleEntity? target, AbilityPacket packet) => abilities.CastAbility(target, packet);
    public void CastBasicAttack(BattleEntity? target, BasicAttackPacket packet) => abilities.CastBasicAttack(target, packet);
    public void CatchUp()
    {
        if (isInitialised) abilities.CatchUp();
    }

    public void StopCasting()
    {
        if (isInitialised) abilities.FinishCurrentAbility();
    }

    /// <summary>The spell that throws or carries him, his own or another's. Whoever takes him from it makes it put him on his feet, and a leap ends too.</summary>
    public Ability? Carrier
    {
        get => field.Alive();
        set
        {
            Carrier?.LetGo(this);
            Owner?.riderLeap.Land();
            field = value;
        }
    }

    /// <summary>Ends what moves him, because he is put elsewhere.</summary>
    public void StandStill()
    {
        Carrier = null;
        StopCasting();
    }

    [Remote(From.Owner, Rule.Strike)] public void AbilityCastRPC(byte[] data) => Net?.AbilityCastRPC(data);
    [Remote(From.Owner, Rule.Strike)] public void AttackAbilityCastRPC(byte[] data) => Net?.AttackAbilityCastRPC(data);

    // Called by the animation at the moment of the hit, or with the roar for spells that are breathed or roared.
    [ByName]
    public void ReachedCastingFrame()
    {
        if (isInitialised) abilities.OnReachedCastingFrame();
    }

    [ByName] public void ReachedRoarStartFrame() => ReachedCastingFrame();

    /// <summary>In the story the copies of other players' dinosaurs have no abilities. They only play the animation.</summary>
    public void RaiseAttackAnimationFinished()
    {
        if (isInitialised) abilities.OnAttackAnimationFinished();
        else ResetAttackAnimation();
    }

    public void ResetAttackAnimation()
    {
        Animator?.SetBool(AnimationManager.ATTACKING, false);
        Animator?.ResetTrigger(AnimationManager.HIT);
    }

    public void SetOverlayToTop() => Overlay?.SetOverlayToTop();

    // Only the player's own dinosaurs save their abilities.
    public void Serialize() => serializer?.Serialize();
    public void ClearKeys() => serializer?.ClearKeys();

    public void ShowFX(EntityFX.EffectType type, float duration) => fx.ShowFX(type, duration);
    public void ShowFX(EntityFX.EffectType type, Vector3 position, float duration) => fx.ShowFX(type, position, duration);
    public void ShowFX(EntityFX.EffectType type, SceneObject transform, float duration) => fx.ShowFX(type, transform, duration);
}
