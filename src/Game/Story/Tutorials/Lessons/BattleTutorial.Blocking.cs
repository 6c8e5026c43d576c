/*
 * Runs the blocking lesson as a chain of waits, each ending in a set of Calls. StartTutorial calls
 * BeginBlocking first, which finds the button's parts and clears the flags.
 * StartWaitingForBlockableAttack then waits for a bite that can be blocked, and WaitForLandedBlock
 * follows by itself. FinishedBlockStep starts the last wait, for the end of the attack. The two
 * flags choose between the calls for the first and the second round.
 */
namespace PexloGames;

// The part about blocking: twice the game pauses during an enemy's bite until the player blocks it.
partial class BattleTutorial
{
    /// <summary>
    /// secondsAfterBlock is multiplied by the duration of the block, so it works as a share of it.
    /// </summary>
    const float timeToReact = 0.5f, secondsAfterBlock = 0.2f;
    const float buttonScale = 1.5f, growSeconds = 0.5f, moveSeconds = 2, sweepSeconds = 1;

    public Calls onEnemyDinoEnteredBlockingWindow = new(), onEnemyDinoEnteredBlockingWindow2ndTime = new();
    public Calls onLandedBlockOnEnemyAttack = new(), onLandedBlockOnEnemyAttack2ndTime = new();
    public Calls onFinishedBlockAndResetAnimation = new(), onFinishedCastingBlock = new();
    public Button blockButton = null!;

    BlockingIndicator? blockingIndicator;
    TutorialButtonEffects? blockAbilityEffects;
    Vector3 originalButtonPosition;
    bool hasBlocked, hasLandedBlock, isButtonAway;

    [ByName]
    public void StartWaitingForBlockableAttack()
    {
        Undim();
        Start(WaitForBlockableAttack());
    }

    [ByName]
    public void PointOutBlockButtonIndicator()
    {
        Dimmer.Alive()?.Dim();
        foreach (var widget in blockButton.Object.GetAllBelow<Widget>(alsoInactive: true)) Dimmer.Alive()?.BringWidgetToFront(widget);
        // Must be stored before the move begins, because StopBlockButtonIndication sends the
        // button back to this place.
        originalButtonPosition = blockButton.Object.LocalPosition;
        isButtonAway = true;
        blockAbilityEffects.Alive()?.IncreaseSize(buttonScale, growSeconds);
        // Moves to zero in X and Y but keeps the button's own Z, so its depth stays the same.
        blockAbilityEffects.Alive()?.MoveToPosition(new(0, 0, blockButton.Object.Position.Z), moveSeconds);
        blockingIndicator.Alive()?.DoPingPongFill(sweepSeconds);
    }

    [ByName]
    public void StopBlockButtonIndication()
    {
        Dimmer.Alive()?.Undim();
        // GiveEverythingBack calls this too, perhaps before the button was ever moved; then there
        // is no stored position to return to.
        if (!isButtonAway) return;

        isButtonAway = false;
        foreach (var widget in blockButton.Object.GetAllBelow<Widget>(alsoInactive: true)) Dimmer.Alive()?.RestoreDepth(widget);
        blockingIndicator.Alive()?.KillTweenAndResetFill();
        blockAbilityEffects.Alive()?.MoveBack(originalButtonPosition, moveSeconds);
        blockAbilityEffects.Alive()?.RestoreSize();
    }

    [ByName]
    public void FinishedBlockStep()
    {
        Undim();
        Start(WaitForEndOfAttack());
    }

    [ByName]
    public void MakeBlockAvailableAfterSuper()
    {
        EnableMainActionButton();
        blockButton.Collider.Enabled = true;
    }

    /// <summary>Hides the button until its step.</summary>
    void BeginBlocking()
    {
        hasBlocked = hasLandedBlock = false;
        blockingIndicator = blockButton.Object.GetBelow<BlockingIndicator>(alsoInactive: true);
        blockAbilityEffects = blockButton.Object.Get<TutorialButtonEffects>();
        // DisableMainActionButton shows the object again later, but the collider stays off until a
        // bite can be blocked.
        blockButton.Collider.Enabled = false;
        blockButton.Object.ActiveSelf = false;
    }

    /// <summary>
    /// True if the game can pause for a block: there is enough time to react, and the player's dinosaur is free to block. The first
    /// bite is not used, because it shows what blocking is for, and its wound is needed for the healing lesson.
    /// </summary>
    bool CanBlockNow =>
        enemyDino?.battleEntity?.AsBlockable is { CanBeBlocked: true } attacker && attacker.GetTimeBeforeCastingFrame() >= timeToReact
                        && Game.LocalDinoBattleEntity is { Stunned: false } mount && mount.CurrentHealth < mount.GetMaxHP()
                            && PlayerScreen.IsPlayerInWorld;

    IEnumerator<Wait> WaitForBlockableAttack()
    {
        while (!CanBlockNow) yield return Wait.NextFrame;

        blockButton.Collider.Enabled = true;
        (hasBlocked ? onEnemyDinoEnteredBlockingWindow2ndTime : onEnemyDinoEnteredBlockingWindow).Run();
        // Set as soon as the window opens, not when the player blocks, so the next wait runs the
        // 2ndTime calls.
        hasBlocked = true;
        Start(WaitForLandedBlock());
    }

    /// <summary>
    /// Waits until the player's dinosaur is busy with an ability other than its basic attack. While
    /// there is no playerDino the pattern fails and the wait goes on.
    /// </summary>
    IEnumerator<Wait> WaitForLandedBlock()
    {
        while (playerDino is not { IsProcessingAbility: true, BasicAttack.IsBusy: false }) yield return Wait.NextFrame;

        playerDino.Stamina = 1;
        float blocks = playerDino.GetAbility<Block>()?.Duration ?? 0;
        // With a block of 2 seconds, the collider goes off after 2 seconds and the calls run 0.4
        // seconds later. Without a Block ability both waits are zero.
        yield return Wait.Seconds(blocks);
        blockButton.Collider.Enabled = false;
        yield return Wait.Seconds(blocks * secondsAfterBlock);
        (hasLandedBlock ? onLandedBlockOnEnemyAttack2ndTime : onLandedBlockOnEnemyAttack).Run();
        hasLandedBlock = true;
        // Asked for null again, because OnEnemyDefeated may have cleared playerDino during the
        // waits.
        playerDino?.Overlay.DoStaminaBarSpriteFill();
    }

    /// <summary>
    /// Without a playerDino the comparison is false, so the calls run at once.
    /// </summary>
    IEnumerator<Wait> WaitForEndOfAttack()
    {
        while (playerDino?.AsBlockable.NextOrCurrentClipContainsAttack == true) yield return Wait.NextFrame;
        onFinishedBlockAndResetAnimation.Run();
    }
}
