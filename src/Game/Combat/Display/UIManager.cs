/*
 * Fills the ability bar when a fighter's dinosaur changes, gives feedback when the player tries to
 * cast, and marks incoming and blocked attacks. The class keeps no state: each call looks up the
 * present ActionUI, rider and mount, and leaves out what depends on one that is null. For a cast
 * it only chooses what to show and then hands the same index to the rider, who performs it.
 */
namespace PexloGames;

/// <summary>Passes events of the player's own fighter on to the interface.</summary>
public static class UIManager
{
    public static void OnDinoChanged(BattleEntity entity)
    {
        if (entity.Dino is null) return;

        // The shorter list sets the end: with 6 buttons and 4 spells only buttons 0 to 3 are
        // filled. A button and its spell share one index, which OnAbilityCast relies on.
        if (ActionUI.instance is { } bar)
            for (int i = 0; i < Math.Min(bar.abilityButtons.Length, entity.Spells.Count); i++)
            {
                bar.abilityButtons[i].SetAbility(entity.Spells[i], true);
                bar.abilityButtons[i].AbilityIndex = i;
            }
        entity.Overlay.ShowAndInitStaminaBar(entity);
    }

    /// <summary>The rider decides whether the cast is possible.</summary>
    public static void OnAbilityCast(int abilityIndex)
    {
        if (Game.LocalRider is not { } rider || Game.LocalDinoBattleEntity is not { } ridden || ActionUI.instance is not { } bar) return;

        // A button without an ability gets no feedback, but its index still goes to the rider.
        if (bar.abilityButtons[abilityIndex].ability is { } ability)
        {
            // Level 0 means not learnt yet. Returning here keeps the request from the rider.
            if (ability.Level == 0)
            {
                Tell.Player(WhyLocked(ability, ridden));
                return;
            }
            // A refusal for another reason than stamina shows nothing here.
            if (ridden.CanUseAbility(ability)) bar.PlayAbilityCastButtonEffect(abilityIndex);
            else if (ridden.Stamina < ability.StaminaCost) OnAbilityFailedInsufficientStamina(ridden);
        }
        rider.PerformAbilityAtIndex(abilityIndex);
    }

    /// <summary>
    /// The level named is always above the present one: if the ability requires 3 and the mount is
    /// at 5, the text says 6. The second text needs a mount whose Dino is not null.
    /// </summary>
    static string WhyLocked(Ability ability, BattleEntity ridden) =>
        ridden.AbilityPoints > 0 && ability.CanBeLearntBy(ridden)
            ? "Your dinosaur can learn this now, under Abilities"
            : Terms.Say("Your {DINO} learns this at level {LEVEL}", ("DINO", Terms.Say(ridden.Dino!.characterData.Name)),
                ("LEVEL", Math.Max(ability.RequiredUnitLevelToIncrease(), ridden.Level + 1)));

    public static void OnAbilityFailedInsufficientStamina(BattleEntity entity) => entity.Overlay.FlashStaminaBarRed();

    /// <summary>Shows the warning with which the player can block the attack.</summary>
    public static void OnLocalPlayerGotAttackedBasic(bool wasTailWhip, BattleEntity attacker)
    {
        attacker.Overlay.InitializeIncomingAttackIndicator(attacker.RigPoint(wasTailWhip ? Point.TailTip : Point.Mouth), attacker.AsBlockable);
        ActionUI.instance?.SetBlockingIndicatorTargetEntity(attacker);
    }

    public static void OnSuccessfulBlock()
    {
        // Without an ActionUI the list is empty, and only the glow on the mount is shown.
        foreach (var button in ActionUI.instance?.abilityButtons ?? [])
            if (button.ability is Block) button.SpawnBlockSuccessParticleEffect();
        Game.LocalDinoBattleEntity?.Overlay.SpawnStaminaIncreaseGlowParticles();
    }

    // Called by the game, but nothing is displayed for these events.
    public static void OnCombatTargetGiven() { }
    public static void OnNonCombatTargetGiven() { }
    public static void OnHeavyAttackStaminaReqReached() { }
    public static void OnHeavyAttackStaminaReqDepleted() { }
    public static void OnLocalPlayerBasicAttackReceived(BattleEntity source, BasicAttack attack) { }
}
