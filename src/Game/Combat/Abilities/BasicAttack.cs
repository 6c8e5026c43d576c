namespace PexloGames.Abilities;

/// <summary>
/// The attack of every dinosaur: a bite or a strike with the tail. It is heavy if the player has held the button. The damage is
/// calculated at the hit, so that it can be blocked until then.
/// </summary>
public sealed class BasicAttack : Ability
{
    /// <summary>The index of its animation. The bite has index 0.</summary>
    public const int tailWhip = 1;

    public const int percentLostInFear = 20;

    const float REGULAR_ATTACK_STAMINA_COST = 0.05f, HEAVY_ATTACK_STAMINA_COST = 0.5f;
    const float slowAttackSpeed = 0.8f, heavyDamage = 4, hitEffectSeconds = 1;

    /// <summary>The distance from a wild dinosaur's snout to the player's skin at which its bite misses.</summary>
    const float rangeBeyondSnout = 2.5f;

    /// <summary>The part of the push that goes sideways, for a bite and for the tail.</summary>
    const float sideShareOfBite = 0.5f, sideShareOfTail = 0.8f;

    public Template heavyAttackEffect = null!, heavyAttackWindupEffect = null!;

    bool wasTailWhipAttack;

    /// <summary>The random roll of the current attack, from 0 to 99.</summary>
    public int roll { get; private set; }

    /// <summary>True if the next or current attack is heavy.</summary>
    public bool IsHeavy { get; set; }

    /// <summary>True from the beginning of the animation to its end.</summary>
    public bool IsBusy { get; private set; }
    public bool WasBlocked { get; set; }

    public override bool IsBasicAbility => true;
    public override CastType CastType => CastType.Target;

    /// <summary>Nobody waits for it: the next attack can follow when the animation is over, which <see cref="GetAttackSpeed"/> decides.</summary>
    public override float Cooldown => 2;

    /// <summary>A block breaks it off, and another one can follow when that is over.</summary>
    public override float Pause => MathF.Min(Caster.ShortestAttack, Block.seconds);

    public override float StaminaCost => CostOf(IsHeavy);

    /// <summary>The damage that a hit would deal now.</summary>
    public int Damage => (int)GetDamage();

    public static float CostOf(bool isHeavy) => isHeavy ? HEAVY_ATTACK_STAMINA_COST : REGULAR_ATTACK_STAMINA_COST;

    public void Perform(BattleEntity? target, BasicAttackPacket packet)
    {
        IsHeavy = packet.IsHeavy;
        PrePerform(target);
        Caster.SetOverlayToTop();
        Begin(packet);
        SpawnAttackAuraEffect();
    }

    public float GetAttackSpeed() => wasTailWhipAttack && !IsHeavy ? 1 : slowAttackSpeed;

    public float GetDamage()
    {
        if (Target is not { } target || WasBlocked || target.IsLocalPlayer && target.JoyPawn is { isMounting: true }) return 0;

        float damage = Caster.CurrentStats.BaseDamage * Caster.CompanionBuffAmount(CompanionBuff.BasicAttackBoost);
        if (IsHeavy) damage *= heavyDamage;
        else if (wasTailWhipAttack) damage *= Caster.SlowToFastAttackRatio;
        return Caster.HasBuff(Buff.Fear) ? MathF.Round(damage * (1 - Percent(percentLostInFear))) : damage;
    }

    /// <summary>The direction in which the target is pushed, the same in every game: along the swing of a tail, and to alternating sides for bites.</summary>
    public Vector3 WayThrough(BattleEntity target)
    {
        var away = ((target.Position - Caster.Position) with { Y = 0 }).Normalised();
        float aside = wasTailWhipAttack || IsHeavy ? sideShareOfTail : roll % 2 == 0 ? sideShareOfBite : -sideShareOfBite;
        return (away + Vector3.Cross(Vector3.UnitY, away) * aside).Normalised();
    }

    protected override float SecondsToHit => Caster.AsBlockable.GetAttackAnimCastingFrame(wasTailWhipAttack || IsHeavy ? tailWhip : 0) / GetAttackSpeed();

    protected override void OnReachedCastingFrame()
    {
        if (Target is not { } target || HasGotAway(target)) return;

        target.OnBasicAttackReceived(Caster, this);
        Caster.OnBasicAttackGiven(target, this);
        Caster.ShowFX(IsHeavy ? EntityFX.EffectType.HeavyAttack : EntityFX.EffectType.BasicAttack, Striking.Position, hitEffectSeconds);
        if (WasBlocked) return;

        Caster.Object.Get<HitPause>()?.Begin();
        if (IsHeavy || wasTailWhipAttack) target.Object.Get<HitPause>()?.Begin(); // a bite must not interrupt an enemy that is about to strike
    }

    protected override void OnComplete()
    {
        Caster.ResetAttackAnimation();
        IsHeavy = IsBusy = false;
    }

    /// <summary>True if a player has escaped from a wild dinosaur during its attack.</summary>
    bool HasGotAway(BattleEntity target) =>
        NetworkRoomInfo.IsStoryRoom && Caster.IsNPC && Footprint.Of(target.Object).ReachFrom(Caster.Position) > Footprint.Of(Caster.Object).Snout + rangeBeyondSnout;

    SceneObject Striking => Caster.RigPoint(wasTailWhipAttack ? Point.TailTip : Point.Mouth);

    void Begin(BasicAttackPacket packet)
    {
        WasBlocked = false;
        roll = packet.Roll;
        wasTailWhipAttack = packet.Anim == tailWhip;
        Caster.Animator?.SetFloat(AnimationManager.ATTACK_SPEED_MULT, GetAttackSpeed());
        PlayAttack(IsHeavy ? tailWhip : packet.Anim);
        if (IsHeavy)
            Caster.ShowFX(EntityFX.EffectType.HeavyAttackWindUp, Caster.RigPoint(Point.TailTip),
                Caster.AsBlockable.GetAttackAnimCastingFrame(tailWhip) / slowAttackSpeed / slowAttackSpeed);
        if (Target is { IsLocalPlayer: true, IsDino: true }) UIManager.OnLocalPlayerGotAttackedBasic(wasTailWhipAttack, Caster);
        IsBusy = true;
    }
}
