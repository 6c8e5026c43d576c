namespace PexloGames;

/// <summary>Has the mounted dinosaur do what its buttons say, and go to its target first.</summary>
public sealed class RiderAbilityPerforming(Rider rider)
{
    /// <summary>A spell for somebody is cast on whom the last search found.</summary>
    public void PerformAbilityAtIndex(int index)
    {
        if (rider.MountedDino?.battleEntity is not { } caster || index >= caster.Spells.Count) return;

        var spell = caster.Spells[index];
        if (spell.CastType == CastType.Target)
        {
            if (rider.riderTargettingController.targetTransform?.Get<BattleEntity>() is { IsDead: false } target) MoveToTargetAndPerformAbility(spell, target);
        }
        else if (caster.CanUseAbility(spell)) caster.UseAbility(spell, caster);
    }

    /// <summary>A basic attack is heavy if the main button is still held and full.</summary>
    public void MoveToTargetAndPerformAbility(Ability ability, BattleEntity targetBattleEntity)
    {
        if (rider.MountedDino is not { battleEntity: { } caster } dino || targetBattleEntity.IsDead || rider.targetActionAI.HasTarget) return;

        bool isHeavy = ability is BasicAttack && rider.riderActionUI?.mainActionButton.HasButtonPressBeenChargedFully == true;
        float cost = ability is BasicAttack ? BasicAttack.CostOf(isHeavy) : ability.StaminaCost;
        if (caster.Stamina < cost) UIManager.OnAbilityFailedInsufficientStamina(caster);
        if (!CanCast() || targetBattleEntity.Object.Get<ITargettable>() is not { } target) return;

        float distance = targetBattleEntity.Object.Get<ITargetData>()!.Radius + (rider.Object.GetBelow<RiderTargettable>()?.Radius ?? 0);
        rider.targetActionAI.PerformActionOnTargetWhenInRange(dino.Object, target, distance, new TargetAction
        {
            actionToPerform = Cast,
            subActionFinishedCallback = done => caster.AbilityComplete += done,
            unsubActionFinishedCallback = done => caster.AbilityComplete -= done,
        });
        rider.OnStartActionOnTarget?.Invoke(target);

        bool CanCast() => caster.Stamina >= cost && caster.CanUseAbility(ability);

        // On the way there something may have come between. A blow becomes heavy only now, so that none stays so that was never struck.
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
