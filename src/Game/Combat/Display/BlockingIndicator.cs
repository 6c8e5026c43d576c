namespace PexloGames;

/// <summary>Fills up until an attack hits, to show how much time is left for blocking.</summary>
public sealed class BlockingIndicator : Component
{
    public Sprite fillSprite = null!;
    public Panel parentPanel = null!;

    /// <summary>Disabled while blocking is not possible.</summary>
    public WidgetCollider? blockButtonCollider;

    /// <summary>The attacker.</summary>
    BlockingDecorator? entity;
    bool doingFill, doingPingPongAnimation;

    /// <summary>Keeps the current attacker until his attack has hit.</summary>
    public void SetTargetEntity(BattleEntity entity)
    {
        if (this.entity is not { IsAttacking: true, IsPastCastingFrame: false }) this.entity = entity.AsBlockable;
    }

    public void Show() => parentPanel.alpha = 1;
    public void Hide() => parentPanel.alpha = 0;

    /// <summary>Fills and empties repeatedly for the tutorial, even while the game is paused.</summary>
    public void DoPingPongFill(float time)
    {
        KillTweenAndResetFill();
        doingPingPongAnimation = true;
        Show();
        Tweens.Sequence().Append(fillSprite.FillTo(1, time)).Loop(-1, LoopStyle.BackAndForth).As(Id);
    }

    public void KillTweenAndResetFill()
    {
        doingPingPongAnimation = doingFill = false;
        Tweens.Kill(Id);
        fillSprite.fillAmount = 0;
    }

    protected override void Tick()
    {
        if (doingPingPongAnimation || entity is null) return;

        if (doingFill) Fill();
        else if (entity is { CanBeBlocked: true }) doingFill = true;
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    void Fill()
    {
        if (entity is not { IsAttacking: true, IsPastCastingFrame: false } attacker)
        {
            doingFill = false;
            entity = null;
            Hide();
            return;
        }
        fillSprite.fillAmount = Math.Clamp(attacker.normProgressInBlockingWindow, 0, 1);
        if (Game.LocalDinoBattleEntity is { } ridden) fillSprite.Colour = BlockTierSpriteSwapper.ColourOf(ridden.AsBlockable.GetBlockCount());
        parentPanel.alpha = Game.LocalDinoBattleEntity is { IsFreeToBlock: true } && blockButtonCollider.Alive() is not { Enabled: false } ? 1 : 0;
    }
}
