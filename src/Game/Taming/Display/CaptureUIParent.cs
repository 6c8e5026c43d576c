namespace PexloGames;

/// <summary>The interface of a capture: progress, remaining time, canisters and the throw button.</summary>
public sealed class CaptureUIParent : UIParent
{
    public BarDisplay timerBarDisplay = null!;
    public Label timerLabel = null!;
    public UIFollowTarget captureFollowTarget = null!;
    public DelayedBarDisplay captureBarDisplay = null!;
    public Label captureTargetLabel = null!;
    /// <summary>The icon of the canister that fits the dinosaur best.</summary>
    public Sprite captureItemIcon = null!;
    public CaptureItemsUI captureItemsUI = null!;
    public ActionButton throwActionButton = null!;

    float captureSliderScale = 1;
    int? shownSeconds;

    public Signal CaptureBarComplete { get; } = new();

    /// <summary>Raised with the added share when the bar has grown but is not full.</summary>
    public Signal<float> CaptureBarChanged { get; } = new();

    /// <summary>The share of the bar that is full.</summary>
    public float Calmed => captureBarDisplay.FracValue;

    /// <summary>The more difficult the dinosaur, the less a canister fills the bar.</summary>
    public void Init(Dino target, int difficultyLevel)
    {
        const float room = 0.4f; // it may raise its head a little

        captureSliderScale = 1f / Math.Max(1, difficultyLevel + 1);
        captureBarDisplay.SetValue(0, 1);
        captureBarDisplay.RefreshImmediate();
        captureItemsUI.Populate();
        captureFollowTarget.target = target.Object;
        if (target.dinoMeshRenderer is { } body) captureFollowTarget.yOffset = Skin.BoundsIn(Quaternion.Identity, body).Max.Y - target.Object.Position.Y + room;
        captureTargetLabel.text = target.species.ToString();
        captureItemIcon.sprite = target.dinoBlueprint!.CalculateCaptureItem(captureItemsUI.captureItems).SpriteName;
    }

    public void ChangeCaptureValue(float delta)
    {
        float before = captureBarDisplay.FracValue, gain = captureSliderScale * delta;
        captureBarDisplay.SetValue(before + gain, 1);
        if (captureBarDisplay.FracValue < 1) CaptureBarChanged.Raise(gain);
    }

    public void BeginClock(float seconds)
    {
        timerBarDisplay.UpdateDisplayQuick(seconds, seconds);
        WriteSeconds((int)seconds);
    }

    public void ShowTimeLeft(float left, float seconds)
    {
        timerBarDisplay.UpdateDisplay(left, seconds);
        WriteSeconds((int)left);
    }

    void WriteSeconds(int seconds)
    {
        if (seconds == shownSeconds) return;

        shownSeconds = seconds;
        timerLabel.text = Terms.Measure(seconds, "s");
    }

    public override void HideChildren()
    {
        base.HideChildren();
        Tweens.Kill(captureBarDisplay.Id, complete: true);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        Hear(captureBarDisplay.OnBarCompleteImmediate, OnBarComplete);
    }

    /// <summary>An empty bar reports that it is complete too. That happens only in <see cref="Init"/>, before the capture listens.</summary>
    void OnBarComplete() => CaptureBarComplete.Raise();
}
