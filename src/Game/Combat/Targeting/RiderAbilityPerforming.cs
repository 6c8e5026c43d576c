namespace PexloGames;

/// <summary>Casts the abilities of the player's mount, which walks to its target first if necessary.</summary>
public sealed class RiderAbilityPerforming(Rider rider)
{
    /// <summary>A spell with a target is cast on the enemy that he faces, or on the one that the last search has found.</summary>
    public void PerformAbilityAtIndex(int index)
    {
        if (rider.MountedDino?.battleEntity is not { } caster || index >= caster.Spells.Count) return;

        var spell = caster.Spells[index];
        if (spell.CastType == CastType.Target)
        {
            var choice = rider.riderTargettingController;
            var target = (rider.lockedOn ? choice.currentTargettable : choice.targetTransform?.Get<ITargettable>()).Alive();
            if (target?.DeedFor(rider) == Deed.Strike) MoveToTargetAndPerformAbility(spell, target.Transform.Get<BattleEntity>()!);
            else if (target?.WhyNot(rider) is { } reason) Tell.Player(reason);
            else if (WhyNobody(rider) is { } words) Tell.Player(words);
        }
        else if (caster.CanUseAbility(spell)) caster.UseAbility(spell, caster);
    }

    /// <summary>Why a rider has nobody to strike. Null for who has just won: he knows.</summary>
    public static string? WhyNobody(Rider rider) =>
        Needs.Ground.WhyNot() is { } reason ? reason
        : rider.MountedDino?.battleEntity is { StillStrikes: true, IsBeingTargetted: false } ? null
        : rider.riderTargettingController.targetFinder?.IsEnemyNear(rider) == true ? "Turn to the enemy next to you"
        : "No enemy is near enough for that";

    /// <summary>The attack is heavy if the main button is still held and fully charged.</summary>
    public void MoveToTargetAndPerformAbility(Ability ability, BattleEntity targetBattleEntity)
    {
        if (rider.MountedDino is not { battleEntity: { } caster } dino || targetBattleEntity.IsDead) return;
        if (targetBattleEntity.Object.Get<ITargettable>() is not { } target) return;

        rider.targetActionAI.LeaveWayFor(target);
        if (rider.targetActionAI.HasTarget) return;

        bool isHeavy = ability is BasicAttack && rider.riderActionUI?.mainActionButton.HasButtonPressBeenChargedFully == true;
        float cost = ability is BasicAttack ? BasicAttack.CostOf(isHeavy) : ability.StaminaCost;
        if (caster.Stamina < cost) UIManager.OnAbilityFailedInsufficientStamina(caster);
        if (!CanCast()) return;

        float distance = targetBattleEntity.Object.Get<ITargetData>()!.Radius + (rider.Object.GetBelow<RiderTargettable>()?.Radius ?? 0);
        rider.targetActionAI.PerformActionOnTargetWhenInRange(dino.Object, target, distance, new TargetAction
        {
            actionToPerform = Cast,
            subActionFinishedCallback = done => caster.AbilityComplete.Add(done),
            unsubActionFinishedCallback = done => caster.AbilityComplete.Remove(done),
        });
        rider.TellOfAction(target);

        bool CanCast() => caster.Stamina >= cost && caster.CanUseAbility(ability);

        // The situation may have changed on the way. Only now the attack becomes heavy, so that a cancelled one does not affect the next.
        void Cast()
        {
            if (targetBattleEntity is not { IsAlive: true, IsDead: false } || !CanCast())
            {
                rider.targetActionAI.Cancel();
                return;
            }
            if (ability is BasicAttack attack) attack.IsHeavy = isHeavy;
            caster.UseAbility(ability, targetBattleEntity);
        }
    }
}
