namespace PexloGames;

/// <summary>
/// A bar with two layers that show a change. A gain moves the back layer first and the front one follows; a loss moves the front layer
/// first.
/// </summary>
public sealed partial class DelayedBarDisplay : Component
{
    const float delaySeconds = 0.1f, pauseSeconds = 0.15f, leadSeconds = 0.15f, fillSeconds = 0.666f;

    public Sprite leadSprite = null!;
    public Sprite fillSprite = null!;

    /// <summary>One layer, with the fraction it shows and the one it moves to.</summary>
    sealed class Layer
    {
        public float Shown = 1, Target = 1;
    }

    readonly Layer lead = new(), fill = new();
    float maxValue, actualValue;

    /// <summary>Raised when the animation reaches full or empty.</summary>
    public Signal OnBarCompleteVisual { get; } = new();

    /// <summary>Raised at once when the value is full or empty, before the animation gets there.</summary>
    public Signal OnBarCompleteImmediate { get; } = new();
    public Signal OnBarUpdateVisual { get; } = new();
    public Signal OnValueChanged { get; } = new();

    public bool IsAnimating { get; private set; }
    public float FracValue => Numbers.Share(0, maxValue, actualValue);

    public void SetValue(float value, float max)
    {
        bool isGain = value > actualValue;
        maxValue = max;
        lead.Target = fill.Target = Numbers.Share(0, max, value);
        if (!isGain) fill.Shown = fill.Target;
        if (isGain ? value >= max : value <= 0) OnBarCompleteImmediate.Raise();
        actualValue = value;
        OnValueChanged.Raise();

        Tweens.Kill(Id);
        var moves = Tweens.Sequence().As(Id).OnStart(() => IsAnimating = true).OnKill(() => IsAnimating = false).Wait(delaySeconds);
        if (isGain) moves.Append(MoveLead()).Wait(pauseSeconds).Append(MoveFill());
        else moves.Append(MoveFill()).Wait(pauseSeconds).Append(MoveLead());
        moves.OnComplete(() =>
        {
            IsAnimating = false;
            if (isGain ? fill.Shown >= 1 : fill.Shown <= 0) OnBarCompleteVisual.Raise();
        });
    }

    public void RefreshImmediate()
    {
        Tweens.Kill(Id);
        lead.Shown = lead.Target = fill.Shown = fill.Target = FracValue;
        leadSprite.fillAmount = fillSprite.fillAmount = FracValue;
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    Tween MoveLead() => Tweens.To(() => lead.Shown, ShowLead, lead.Target, leadSeconds, this).With(Ease.OutExpo);
    Tween MoveFill() => Tweens.To(() => fill.Shown, ShowFill, fill.Target, fillSeconds, this).With(Ease.OutExpo);

    void ShowLead(float share) => leadSprite.fillAmount = lead.Shown = share;

    void ShowFill(float share)
    {
        fillSprite.fillAmount = fill.Shown = share;
        OnBarUpdateVisual.Raise();
    }
}
