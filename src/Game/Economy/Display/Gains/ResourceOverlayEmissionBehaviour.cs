namespace PexloGames;

/// <summary>A small counter over a place in the world. Gains fly into a bag and are added to the total; losses fall down.</summary>
public sealed partial class ResourceOverlayEmissionBehaviour : Component
{
    const int particlesPerSecond = 50, bigStep = 10, leastGlow = 20, mostGlow = 50;

    /// <summary>How many frames a large gain takes to count up, and again to go into the total.</summary>
    const int mostSteps = 30;

    const float lowestY = -150, fallSeconds = 1, fadeSeconds = 0.33f, gap = 10;

    public UIFollowTarget followBehaviour = null!;
    public SceneObject displayRoot = null!;
    public SceneObject iconGroupRoot = null!;

    /// <summary>The part with the count. It disappears when the count has been added to the total.</summary>
    public SceneObject plate = null!;
    public Panel panel = null!;
    public Label counterLabel = null!;
    public Label totalLabel = null!;
    public Sprite icon = null!;
    public Sprite bankIcon = null!;
    public Sprite glowIcon = null!;
    public Sprite pointerIcon = null!;
    public ParticleSystem glowPSys = null!;
    public ParticleSystem emitterPsys = null!;
    public ParticleAttractPoint emitterAttraction = null!;

    /// <summary>True if the supply contains the gain already, so that the total begins without it.</summary>
    public bool minusAmountBefore;
    public Colour positiveColor = new(0, 1, 0);
    public Colour negativeColor = new(1, 0, 0);
    public AlphaTweener? iconAlpha, bankAlpha, panelAlpha;
    public ResourceOverlayTypes resourceType;

    Supply? supply;
    int place;

    public void SetSupply(Supply supply) => this.supply = supply;

    public void SetFollowTarget(SceneObject target)
    {
        followBehaviour.target = target;
        emitterAttraction.target = iconGroupRoot;
        emitterAttraction.OnParticleDeath = OnParticleDeath;
    }

    /// <summary>Places several counters over the same target side by side. The first stands in the middle, the next ones to its right and left.</summary>
    public void StandBeside(IReadOnlyList<ResourceOverlayEmissionBehaviour> others)
    {
        while (others.Any(other => other.place == place && other.followBehaviour.target == followBehaviour.target)) place++;
        if (displayRoot.Get<Widget>() is { } widget) widget.x = (place + 1) / 2 * (place % 2 == 1 ? 1 : -1) * (widget.width + gap);
    }

    public void SetCounter(int number)
    {
        bool isGain = number >= 0;
        counterLabel.text = (isGain ? "+" : "") + Terms.Number(number);
        pointerIcon.Colour = isGain ? positiveColor : negativeColor;
        glowIcon.Enabled = isGain;
    }

    public void SetIcon()
    {
        if (supply is null) Debug.LogError($"resourceUINotSet{Object.Name}", this);
        else icon.sprite = bankIcon.sprite = supply.spriteName;
    }

    /// <summary>Called when icons arrive. Makes the counter glow.</summary>
    public void OnParticleDeath(int count) => glowPSys.Emit(Chance.Range(leastGlow, mostGlow));

    public void StartEffects(int gained) => Start(StartSequence(gained));

    /// <summary>Counts the gain, shows the total and adds the gain to it.</summary>
    public IEnumerator<Wait> StartSequence(int gained)
    {
        SetIcon();
        int total = supply is null ? 0 : supply.Amount - (RankUpManager.Instance?.KeptBack(supply) ?? 0) - (minusAmountBefore ? gained : 0), count = 0;
        WriteTotal(total);
        totalLabel.Object.ActiveSelf = false;
        emitterPsys.emission.rateOverTime = particlesPerSecond;
        while (count < gained)
        {
            count = Math.Min(gained, count + (gained > bigStep ? Math.Max(bigStep, gained / mostSteps) : 1));
            SetCounter(count);
            yield return Wait.NextFrame;
        }
        SetCounter(count);
        yield return Wait.RealSeconds(1);

        emitterPsys.Object.ActiveSelf = false;
        totalLabel.Object.ActiveSelf = true;
        iconGroupRoot.ActiveSelf = false;
        iconAlpha.Alive()?.PlayForward();
        bankAlpha.Alive()?.PlayForward();
        yield return Wait.RealSeconds(0.5f);

        while (count > 0)
        {
            if (gained == 1) yield return Wait.RealSeconds(1);
            int step = count > bigStep ? Math.Clamp(gained / mostSteps, bigStep, count) : 1;
            count -= step;
            if (count > 0) SetCounter(count);
            WriteTotal(total += step);
            yield return Wait.NextFrame;
        }
        plate.ActiveSelf = false;
        yield return Wait.RealSeconds(1);

        panelAlpha.Alive()?.PlayReverse();
        yield return Wait.RealSeconds(0.5f);
        Leave();
    }

    public void LossEmissionSequence()
    {
        SetIcon();
        Tweens.Sequence().As(Id).InGameTime().Wait(0.1f)
            .Append(displayRoot.MoveLocalYTo(lowestY, fallSeconds).With(Ease.OutExpo))
            .Append(pointerIcon.FadeTo(0, fadeSeconds))
            .Append(panel.FadeTo(0, fadeSeconds))
            .OnComplete(Leave);
    }

    /// <summary>It would hang between a speaker and his words, or before a film.</summary>
    protected override void Tick() =>
        followBehaviour.canShowInPerspective = DialogueManager.Instance is not { IsRunning: true } && !PlayerScreen.IsShowingView(ViewNames.Cutscene);

    /// <summary>Also if the place over which it stood is gone.</summary>
    protected override void OnDestroyed()
    {
        Tweens.Kill(Id);
        ResourceCollectionEmitter.allActiveSupplyUI.Remove(this);
    }

    void WriteTotal(int total) => totalLabel.text = Terms.Number(total);

    void Leave() => Objects.Destroy(Object);
}
