/*
 * Draws stamina from 0 to 1 with two fills: fillSprite shows the present value, while
 * delayFillSprite starts from the former one and shrinks after it. Tick reads the entity and goes
 * to Follow, or to FollowInTutorial while the static isInBattleTutorial is set; there, larger
 * changes wait for DoDelaySpriteDepleteAnimation and DoFillSpriteAnimation. Fill animations run
 * under the component's Id and the flash for a full bar under the fill sprite's Id, so one can be
 * stopped without the other. Nothing follows stamina until Initialize or SetTargetEntity has given
 * an entity.
 */
namespace PexloGames;

/// <summary>The stamina bar of the player's mount. Lost stamina stays visible for a moment.</summary>
public sealed class StaminaBar : Component
{
    const float secondsToFollow = 1, slowSeconds = 4, waitBefore = 0.5f, glowSeconds = 0.5f, flashSeconds = 0.5f, redFlashSpeed = 2;
    const int glows = 8, fullFlashes = 4, redFlashes = 2;

    // During the battle tutorial larger changes are animated by the tutorial itself.
    const float tutorialTinyDrop = 0.05f, tutorialLargeDrop = 0.5f, tutorialSmallRise = 0.2f;

    static readonly Colour fullColour = new(0.5f, 0, 0.5f), red = new(1, 0, 0);
    static readonly PerGame<bool> inBattleTutorial = new(() => false);

    public Sprite fillSprite = null!;
    public Sprite delayFillSprite = null!;
    public Sprite? glowSprite;

    /// <summary>Moves to the end of the filled part, where particles fly to.</summary>
    public SceneObject? barEndTransform;

    BattleEntity? targetEntity;
    Routine? flashRedRoutine;
    /// <summary>
    /// The colour that EndFlash restores. It is read in OnCreated, before a flash can change it.
    /// </summary>
    Colour staminaBarOriginalColor;
    bool isDoingSlowFillAnim, hasFlashedFull;

    public static bool isInBattleTutorial
    {
        get => inBattleTutorial.Value;
        set => inBattleTutorial.Value = value;
    }

    protected override void OnCreated() => staminaBarOriginalColor = fillSprite.Colour;

    /// <summary>The player may dismount during a flash.</summary>
    protected override void OnDisabled() => EndFlash();

    public void Initialize(BattleEntity entity)
    {
        Object.ActiveSelf = true;
        SetTargetEntity(entity);
    }

    public void SetTargetEntity(BattleEntity entity) => targetEntity = entity;

    /// <summary>Called if there is not enough stamina for an attack.</summary>
    public void DoFlashRed()
    {
        EndFlash();
        flashRedRoutine = Start(FlashColour(red, redFlashes));
    }

    /// <summary>With a negative number it flashes until it is stopped.</summary>
    public IEnumerator<Wait> FlashColour(Colour targetColour, int timesToFlash)
    {
        var startColour = fillSprite.Colour;
        float share = 0, direction = 1;
        // A cycle counts when share has gone up to 1 and back below 0. At a speed of 2 each way
        // takes half a second, so the two red flashes last about two seconds.
        for (int cycles = 0; timesToFlash < 0 || cycles < timesToFlash;)
        {
            share += redFlashSpeed * Delta * direction;
            if (share > 1) (share, direction) = (1, -1);
            else if (share < 0)
            {
                (share, direction) = (0, 1);
                cycles++;
            }
            fillSprite.Colour = startColour.Toward(targetColour, share);
            yield return Wait.NextFrame;
        }
        fillSprite.Colour = startColour;
    }

    public void SpawnFlashParticles()
    {
        if (isInBattleTutorial || barEndTransform.Alive() is not { } end || targetEntity.Alive() is not { } entity) return;

        // X is measured from the middle of the bar: stamina 0.75 on a bar 200 wide gives 50, a
        // quarter of the width to the right.
        end.LocalPosition = end.LocalPosition with { X = (entity.Stamina - 0.5f) * fillSprite.Size.X };
        ParticleManager.Instance?.SpawnParticle(ParticleEffects.AbilityBlockSuccess, end);
    }

    public void FlashOuterGlow()
    {
        if (glowSprite.Alive() is not { } glow) return;

        Tweens.Kill(glow.Id);
        Tweens.Sequence().Append(glow.FadeTo(1, glowSeconds)).Loop(glows, LoopStyle.BackAndForth).As(glow.Id);
    }

    public void AnimateDelaySpriteOverTime(float target, float duration) => Animate(delayFillSprite, target, duration);

    public void AnimateMainFillSpriteOverTime(float target, float duration)
    {
        var filling = Animate(fillSprite, target, duration);
        // Set after Animate, because that kills the former animation, whose OnKill would set the
        // flag back to false.
        isDoingSlowFillAnim = true;
        // Cleared on both ways out, since a flag left at true would keep small rises in the
        // tutorial from being drawn.
        filling.OnKill(() => isDoingSlowFillAnim = false).OnComplete(() => isDoingSlowFillAnim = false);
    }

    /// <summary>Shows the cost of an attack in the tutorial.</summary>
    public void DoDelaySpriteDepleteAnimation()
    {
        if (targetEntity.Alive() is not { } entity) return;

        // The main fill jumps to the new value, so FollowInTutorial finds no drop any more and
        // leaves the delayed fill to the slow animation.
        fillSprite.fillAmount = entity.Stamina;
        FlashOuterGlow();
        AnimateDelaySpriteOverTime(entity.Stamina, slowSeconds);
    }

    /// <summary>Shows the recovery of stamina in the tutorial.</summary>
    public void DoFillSpriteAnimation()
    {
        if (targetEntity.Alive() is not { } entity) return;

        FlashOuterGlow();
        AnimateMainFillSpriteOverTime(entity.Stamina, slowSeconds);
    }

    protected override void Tick()
    {
        if (targetEntity.Alive() is not { } entity) return;
        if (!entity.IsLocalMount)
        {
            // This also ends the ticking. Initialize switches the object on again, but
            // SetTargetEntity alone does not.
            Object.ActiveSelf = false; // he has got off
            return;
        }
        if (isInBattleTutorial) FollowInTutorial(entity.Stamina);
        else Follow(entity.Stamina);
    }

    void Follow(float stamina)
    {
        // Lets the bar flash once for each time it fills up: the flag falls as soon as stamina is
        // below 1.
        if (stamina < 1) hasFlashedFull = false;
        else if (!hasFlashedFull) FlashFull();
        // Must run before the next line, because it copies the old fillAmount to the delayed fill.
        if (stamina < fillSprite.fillAmount) LetDelayedFillFollow(stamina);
        fillSprite.fillAmount = stamina;
    }

    void FollowInTutorial(float stamina)
    {
        float shown = fillSprite.fillAmount, change = MathF.Abs(shown - stamina);
        if (stamina < shown)
        {
            delayFillSprite.fillAmount = shown;
            // From 0.8 shown, a stamina of 0.5 is a drop of 0.3 and is held back here in each
            // frame until the tutorial animates it. A drop to 0.78 is only 0.02 and is followed at
            // once, and so is one of more than 0.5.
            if (change is > tutorialTinyDrop and <= tutorialLargeDrop) return;

            LetDelayedFillFollow(stamina);
            fillSprite.fillAmount = stamina;
        }
        else if (change < tutorialSmallRise && !isDoingSlowFillAnim) fillSprite.fillAmount = stamina;
    }

    void LetDelayedFillFollow(float stamina)
    {
        delayFillSprite.fillAmount = fillSprite.fillAmount;
        AnimateDelaySpriteOverTime(stamina, secondsToFollow);
    }

    void FlashFull()
    {
        hasFlashedFull = true;
        EndFlash();
        Tweens.Sequence().Append(fillSprite.ColourTo(fullColour, flashSeconds)).Loop(fullFlashes, LoopStyle.BackAndForth).InGameTime().As(fillSprite.Id);
    }

    /// <summary>Before the next one begins, or the bar would keep a colour from the middle of this one.</summary>
    void EndFlash()
    {
        Stop(flashRedRoutine);
        Tweens.Kill(fillSprite.Id);
        fillSprite.Colour = staminaBarOriginalColor;
    }

    /// <summary>Replaces an animation that is still running.</summary>
    Sequence Animate(Sprite fill, float target, float duration)
    {
        // Both fills share this Id, so an animation of one also ends a running animation of the
        // other. With the wait of 0.5 seconds, a follow of 1 second ends after 1.5.
        Tweens.Kill(Id);
        return Tweens.Sequence().Wait(waitBefore).Append(fill.FillTo(target, duration)).As(Id);
    }
}
