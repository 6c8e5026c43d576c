namespace PexloGames;

// The lesson about blocking: twice the game waits in the middle of a bite until the player blocks it.
partial class BattleTutorial
{
    const float timeToReact = 0.5f, afterBlock = 0.2f;
    const float buttonGrows = 1.5f, growSeconds = 0.5f, moveSeconds = 2, sweepSeconds = 1;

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
        (originalButtonPosition, isButtonAway) = (blockButton.Object.Position, true);
        blockAbilityEffects.Alive()?.IncreaseSize(buttonGrows, growSeconds);
        blockAbilityEffects.Alive()?.MoveToPosition(new(0, 0, originalButtonPosition.Z), moveSeconds);
        blockingIndicator.Alive()?.DoPingPongFill(sweepSeconds);
    }

    [ByName]
    public void StopBlockButtonIndication()
    {
        Dimmer.Alive()?.Undim();
        if (!isButtonAway) return;

        isButtonAway = false;
        foreach (var widget in blockButton.Object.GetAllBelow<Widget>(alsoInactive: true)) Dimmer.Alive()?.RestoreDepth(widget);
        blockingIndicator.Alive()?.KillTweenAndResetFill();
        blockAbilityEffects.Alive()?.MoveToPosition(originalButtonPosition, moveSeconds);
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

    /// <summary>The button comes when its turn does.</summary>
    void BeginBlocking()
    {
        hasBlocked = hasLandedBlock = false;
        blockingIndicator = blockButton.Object.GetBelow<BlockingIndicator>(alsoInactive: true);
        blockAbilityEffects = blockButton.Object.Get<TutorialButtonEffects>();
        (blockButton.Collider.Enabled, blockButton.Object.ActiveSelf) = (false, false);
    }

    /// <summary>
    /// There must be time enough to react, and a dinosaur under the player that is free to: the game will wait for its block. The first bite
    /// is not for blocking: it shows what that is good for, and leaves a scratch to heal afterwards.
    /// </summary>
    bool CanBlockNow => enemyDino?.battleEntity?.AsBlockable is { IsAttacking: true, InBlockingWindow: true } attacker && attacker.GetTimeBeforeCastingFrame() >= timeToReact
                        && Game.LocalDinoBattleEntity is { Stunned: false } mount && mount.CurrentHealth < mount.GetMaxHP() && MainSceneUIManager.IsPlayerInWorld;

    IEnumerator<Wait> WaitForBlockableAttack()
    {
        while (!CanBlockNow) yield return Wait.NextFrame;

        blockButton.Collider.Enabled = true;
        (hasBlocked ? onEnemyDinoEnteredBlockingWindow2ndTime : onEnemyDinoEnteredBlockingWindow).Run();
        hasBlocked = true;
        Start(WaitForLandedBlock());
    }

    IEnumerator<Wait> WaitForLandedBlock()
    {
        while (playerDino is not { IsProcessingAbility: true, BasicAttack.IsBusy: false }) yield return Wait.NextFrame;

        playerDino.Stamina = 1;
        float blocks = playerDino.GetAbility<Block>()?.Duration ?? 0;
        yield return Wait.Seconds(blocks);
        blockButton.Collider.Enabled = false;
        yield return Wait.Seconds(blocks * afterBlock);
        (hasLandedBlock ? onLandedBlockOnEnemyAttack2ndTime : onLandedBlockOnEnemyAttack).Run();
        hasLandedBlock = true;
        playerDino?.Overlay.DoStaminaBarSpriteFill();
    }

    IEnumerator<Wait> WaitForEndOfAttack()
    {
        while (playerDino?.AsBlockable.NextOrCurrentClipContainsAttack == true) yield return Wait.NextFrame;
        onFinishedBlockAndResetAnimation.Run();
    }
}
