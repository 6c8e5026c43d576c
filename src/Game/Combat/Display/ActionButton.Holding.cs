namespace PexloGames;

/// <summary>What one sees and hears while the button is held, or could be.</summary>
partial class ActionButton
{
    /// <summary>The ring drains so many times a second, and shows no charge below the least one. A charged icon is larger by that share.</summary>
    const float drainSpeed = 2, leastCharge = 0.05f, chargedIconGrowth = 0.4f;

    const float shakeSeconds = 5, shakeStrength = 2;
    const int shakeVibrato = 8;

    bool isShaking;

    void Charge(bool canCharge)
    {
        bool isArmed = isMainButtonPressed && doOnPressReleasedAction, charges = canCharge && isArmed;
        if (ChargeRing is not { } ring)
        {
            if (isArmed) GoOnLightly(); // he holds it before the first lesson tells him why
            return;
        }

        cooldownSprite.Alive()?.alpha = charges ? 0 : 1; // the ring for charging replaces the one for the cooldown

        if (charges && ring.fillAmount >= 1)
        {
            if (!IsBetweenBlows) // or the blow would be lost in a block or a spell
            {
                LetGoAndHoldOn();
                ShowCharge(0);
            }
        }
        else if (charges)
        {
            float charge = DurationOfPress / chargedAttackRequiredDuration;
            ShowCharge(charge < leastCharge ? 0 : MathF.Min(charge, 1));
        }
        else
        {
            ShowCharge(MathF.Max(0, ring.fillAmount - drainSpeed * Delta));
            if (isArmed) GoOnLightly();
        }
        SoundCharge(charges && ring.fillAmount is > 0 and < 1);
    }

    void GoOnLightly()
    {
        if (DurationOfPress < chargedAttackRequiredDuration || !CanStrikeLightly) return;

        startedPressTime = Time.RealSinceStart; // a press as long as this one would make it heavy
        LetGoAndHoldOn();
    }

    /// <summary>The attack begins although the button is held. Holding it leads to the next one.</summary>
    void LetGoAndHoldOn()
    {
        Stop();
        LetGo();
        repeating = Start(Repeat());
        startedPressTime = Time.RealSinceStart;
    }

    void ShowCharge(float charge)
    {
        chargeFillSprite.Alive()?.fillAmount = charge;
        chargeTrack.Alive()?.alpha = charge > 0 ? 1 : 0;
        actionIconSprite.Alive()?.Object.LocalScale = new(1 + chargedIconGrowth * charge);
    }

    void SoundCharge(bool on)
    {
        if (chargeSound.Alive() is not { } sound || sound.IsPlaying == on) return;

        if (on) sound.Play(from: DurationOfPress);
        else sound.Stop();
    }

    void ShowWhatHoldingDoes(bool canCharge)
    {
        if (actionIconSprite.alpha == 0) return;

        if (deed == Deed.Drink) ShowHolding(circles: true, burns: false, isShaking);
        else if (deed == Deed.Strike) ShowHolding(canCharge, canCharge, canCharge);
        else ShowHolding(circles: false, burns: false, shakes: false);
    }

    void ShowHolding(bool circles, bool burns, bool shakes)
    {
        if (holdText.Alive() is { } hint && hint.Object.ActiveSelf != circles) hint.Object.ActiveSelf = circles;
        Play(heavyAttackButtonCircleParticles, circles);
        Play(heavyAttackBGFireParticles, burns);
        if (shakes == isShaking) return;

        isShaking = shakes;

        // Only the icon shakes: the button itself may be moving, and a shake returns to the place where it began.
        if (shakes) actionIconSprite.Object.ShakePosition(shakeSeconds, shakeStrength, shakeVibrato).Loop();
        else Tweens.KillOf(actionIconSprite.Object, complete: true);
    }

    static void Play(ParticleSystem? particles, bool on)
    {
        if (particles.Alive() is not { } system || system.IsPlaying == on) return;

        if (on) system.Play();
        else system.Stop();
    }
}
