namespace PexloGames;

/// <summary>
/// The sign over a wild dinosaur. It shows the dinosaur's intention, or its name while the player targets it. A hurt dinosaur shows
/// its health bar instead.
/// </summary>
public sealed class ThreatOverlay : Component
{
    public enum States { Default, NeutralTargeted, Alert, Monitoring, Snoozed, Fight, Flee }

    /// <summary>The colours for one intention.</summary>
    [ContentRecord]
    public sealed class ColorSet
    {
        public Colour frameColor, fillColor;
        public string iconSprite = "";
    }

    const float growing = 0.33f, slowestPulse = 3, fastestPulse = 11, pulseSize = 0.12f;

    public Panel panel = null!;
    public SceneObject nametagRootObj = null!, dinoStateRootObj = null!;
    public Label nameLabel = null!, levelLabel = null!;
    public Sprite frameSprite = null!, iconSprite = null!;

    /// <summary>Fills as the dinosaur comes closer to detecting the player.</summary>
    public Sprite fillSprite = null!;
    public ColorSet alertStyle = new(), monitorStyle = new(), fightStyle = new(), fleeStyle = new();

    UIFollowDistance uiFollow = null!;
    float pulse, pulseRate;

    DinoAI? targetAI { get => field.Alive(); set; }

    public States state { get; private set; }

    /// <summary>The present fill from 0 to 1.</summary>
    public float FillAmount => fillSprite.fillAmount;

    public static ThreatOverlay? SpawnOver(Dino dino, Template prefab)
    {
        if (dino.battleEntity is not { } fighter) return null;

        var follower = MainSceneUIManager.Instance?.uiOverlayDisplayer?.SpawnUIOverlayForTransform(dino.Object, prefab, null, fighter.overlayYOffset);
        follower?.HeightNow = () => fighter.SignHeight;
        var sign = follower?.Object.Get<ThreatOverlay>();
        sign?.Initialize(dino);
        sign?.ResetOverlay();
        return sign;
    }

    public void Initialize(Dino target)
    {
        if (target.dinoBlueprint is not { } blueprint)
        {
            Debug.Log("Overlays are not initialised for test dinos", target);
            return;
        }
        targetAI = target.AI;
        HearWhileOn(targetAI?.StateChanged, OnStateChange);
        HearWhileOn(targetAI?.battleEntity.OnHealthChanged, ShowMood);
        HearWhileOn(LockOnController.Instance?.OnTargetChanged, OnLockOnChange);
        nameLabel.text = Terms.Say(target.characterData.Name);
        levelLabel.text = Terms.Say("LVL {LEVEL}", ("LEVEL", blueprint.Level));
    }

    /// <summary>While all signs are hidden, it comes back with them.</summary>
    public void Switch(bool on) => UIOverlayDisplayer.Switch(Object, on);

    public void ResetOverlay()
    {
        fillSprite.fillAmount = 0;
        SetAsNeutral();
    }

    /// <summary>Sets how well the dinosaur sees the player it has heard, from 0 to 1.</summary>
    public void SetVisionAmount(float visionPercent)
    {
        if (state == States.Alert) fillSprite.fillAmount = visionPercent;
    }

    /// <summary>Pulses faster the nearer the player is. Both distances are squared.</summary>
    public void SetMonitorPulseRate(float distance, float maxDistance) =>
        pulseRate = float.Lerp(fastestPulse, slowestPulse, Numbers.Share(0, maxDistance, distance));

    public void DestroyOverlay()
    {
        targetAI = null;
        MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(uiFollow.Alive());
    }

    protected override void OnCreated() => uiFollow = Object.Get<UIFollowDistance>()!;

    /// <summary>The state may have changed while a page covered the sign.</summary>
    protected override void OnEnabled() => ShowMood();

    protected override void Tick()
    {
        if (state == States.Default) return;

        if (ShowsWounds || TamingStateMachine.instance is { IsRunning: true, CurrentState: TamingStateName.Capture }) SetAsNeutral();
        else if (state == States.Monitoring && uiFollow.IsVisible)
        {
            pulse = (pulse + pulseRate * Delta) % MathF.Tau;
            iconSprite.Object.LocalScale = new(1 + pulseSize * MathF.Sin(pulse));
        }
    }

    void OnStateChange(DinoAIState newState)
    {
        if (targetAI?.battleEntity is not { IsInitialised: true } fighter) return;

        if (ShowsWounds) SetAsNeutral();
        else if (newState == DinoAIState.Attacking) Show(States.Fight, fightStyle, 1);
        else if (newState == DinoAIState.Alerted) Show(States.Alert, alertStyle, 0);
        else if (newState == DinoAIState.Fleeing) Show(States.Flee, fleeStyle, 1);
        else if (newState == DinoAIState.MonitorState) Show(States.Monitoring, monitorStyle, 1);
        else if (IsLockedOn && fighter.Overlay.Alive() is not { IsVisible: true }) SetAsNeutralTargeted(); // the health bar shows the name as well
        else SetAsNeutral();
    }

    void ShowMood()
    {
        if (targetAI is { } mind) OnStateChange(mind.aiState);
    }

    void OnLockOnChange(SceneObject? newTarget) => ShowMood();

    /// <summary>The health bar may appear a moment after the first damage.</summary>
    bool ShowsWounds =>
        targetAI?.battleEntity is { IsInitialised: true } fighter && fighter.CurrentHealth < fighter.CurrentStats.TotalHealth
        && fighter.Overlay.Alive() is { IsVisible: true };

    bool IsLockedOn => LockOnController.Instance?.Target.Alive()?.Get<Dino>()?.AI is { } chosen && chosen == targetAI;

    void SetAsNeutral() => Show(States.Default, false, false);
    void SetAsNeutralTargeted() => Show(States.NeutralTargeted, true, false);

    void Show(States mood, ColorSet style, float fill)
    {
        if (state == mood) return;

        Show(mood, false, true);
        frameSprite.Colour = iconSprite.Colour = style.frameColor;
        fillSprite.Colour = style.fillColor;
        fillSprite.fillAmount = fill;
        iconSprite.sprite = style.iconSprite;
        iconSprite.Object.LocalScale = Vector3.One;
        dinoStateRootObj.LocalScale = Vector3.Zero;
        dinoStateRootObj.ScaleTo(1, growing).With(Ease.OutBack);
    }

    void Show(States mood, bool showsName, bool showsMood)
    {
        state = mood;
        panel.alpha = showsName || showsMood ? 1 : 0;
        nametagRootObj.ActiveSelf = showsName;
        dinoStateRootObj.ActiveSelf = showsMood;
    }
}
