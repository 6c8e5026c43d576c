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

        if (ability is BasicAttack attack) attack.IsHeavy = rider.riderActionUI?.mainActionButton.HasButtonPressBeenChargedFully == true;
        if (!caster.CanUseAbility(ability))
        {
            if (caster.Stamina < ability.StaminaCost) UIManager.OnAbilityFailedInsufficientStamina(caster);
            return;
        }
        if (targetBattleEntity.Object.Get<ITargettable>() is not { } target) return;

        float distance = targetBattleEntity.Object.Get<ITargetData>()!.Radius + (rider.Object.GetBelow<RiderTargettable>()?.Radius ?? 0);
        rider.targetActionAI.PerformActionOnTargetWhenInRange(dino.Object, target, distance, new TargetAction
        {
            actionToPerform = Cast,
            subActionFinishedCallback = done => caster.AbilityComplete += done,
            unsubActionFinishedCallback = done => caster.AbilityComplete -= done,
        });
        rider.OnStartActionOnTarget?.Invoke(target);

        // On the way there something may have come between.
        void Cast()
        {
            if (targetBattleEntity is { IsAlive: true, IsDead: false } && caster.CanUseAbility(ability)) caster.UseAbility(ability, targetBattleEntity);
            else rider.targetActionAI.Cancel();
        }
    }
}
