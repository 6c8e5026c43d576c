namespace PexloGames;

/// <summary>The interface of a tutorial step: a text, a circle of light and, for some steps, an OK button.</summary>
public sealed partial class TutorialUIUnit : Component
{
    const float secondsToNotice = 0.3f, secondsToRead = 0.8f, heightWithOk = 49;

    public TutorialIndicator tutorialIndicator = null!;
    public TutorialUILabel tutorialUILabel = null!;
    public Button tutorialOkButton = null!;

    /// <summary>For who has struck or thrown something just before the text appeared. A click on the button is always meant.</summary>
    readonly Deliberate answer = new(pause: 1.2, atMost: 2.5);

    double shownSince;
    bool isAnswered;

    // Each part has a group that is shown and hidden by itself.
    public UIParent LabelParent { get; private set; } = null!;
    UIParent okButtonParent => field.Alive() ?? (field = tutorialOkButton.Object.Parent!.Get<UIParent>()!);
    UIParent indicatorParent => field.Alive() ?? (field = tutorialIndicator.Object.Get<UIParent>()!);

    public void ShowTutorialStep(ITutorialUIStep tutorialUIStep)
    {
        bool isFixed = tutorialUIStep.ShowLabelInFixedPosition;
        if (tutorialUIStep.IndicatorTarget.Alive() is { } target) ShowIndicator(target, tutorialUIStep);
        else
        {
            HideIndicator();
            isFixed = true;
        }

        bool hasOkButton = tutorialUIStep is ITutorialUIActionStep { UseOkButton: true };
        tutorialUILabel.RoomBelow = hasOkButton ? heightWithOk : 0;
        if (hasOkButton) okButtonParent.Show();
        else
        {
            okButtonParent.Hide();
            tutorialOkButton.Object.ActiveSelf = false;
        }

        if (tutorialUIStep.LabelText == "")
        {
            LabelParent.Hide();
            return;
        }
        shownSince = Time.RealSinceStart;
        isAnswered = false;
        tutorialUILabel.SetText(tutorialUIStep.LabelText, tutorialUIStep.LabelMaxWidth);
        if (isFixed) tutorialUILabel.SetToFixedPosition(tutorialUIStep.LabelOverridePosition);
        LabelParent.Show();
    }

    public void Hide()
    {
        StopTracking();
        LabelParent.Hide();
        okButtonParent.Hide();
        HideIndicator();
    }

    /// <summary>Hides the circle but not the text.</summary>
    public void HideIndicator()
    {
        tutorialIndicator.DestroyCurrentParticleEmission();
        indicatorParent.Hide();
        tutorialIndicator.objectToUpdatePos.ActiveSelf = false;
    }

    public void StopTracking()
    {
        tutorialIndicator.StopTracking();
        tutorialUILabel.StopTracking();
    }

    protected override void OnCreated() => LabelParent = tutorialUILabel.objectToUpdatePos.Get<UIParent>()!;

    /// <summary>
    /// The button works only when the text was visible for a moment. Otherwise a key pressed in a fight could confirm it unread. Whoever
    /// answers sooner need not press again. While the lesson holds the world still, nothing else can be done, so a press anywhere agrees as well.
    /// </summary>
    protected override void Tick()
    {
        double seen = Time.RealSinceStart - shownSince;
        bool isAsked = tutorialUILabel.panel.alpha > 0 && TutorialManager.Instance?.CurrentStep is ITutorialUIActionStep { UseOkButton: true };
        bool isRead = isAsked && seen > secondsToRead, isKey = KeyBindings.WentDown("Continue");
        if (isKey || Input.PointerWentDown)
        {
            if (!isAsked || seen < secondsToNotice) answer.Begin();
            else if (answer.Takes() && (isKey && !PlayerScreen.IsTyping || IsPressedAnywhere)) isAnswered = true;
        }
        tutorialOkButton.Collider.Enabled = isRead;
        if (!isRead || !isAnswered) return;

        isAnswered = false;
        if (!tutorialOkButton.Object.IsActive || !tutorialOkButton.Collider.TakesTouches) return;

        answer.Begin(); // the next words may follow at once
        tutorialOkButton.Click();
    }

    bool IsPressedAnywhere => Input.PointerWentDown && Time.Scale == 0 && PlayerScreen.IsWorldInSight && Pointer.Hovered != tutorialOkButton.Object;

    void ShowIndicator(SceneObject target, ITutorialUIStep step)
    {
        indicatorParent.Show();
        tutorialIndicator.objectToUpdatePos.ActiveSelf = true;
        tutorialIndicator.StartTracking(target, step.IndicateFromDirection);
        if (!step.ShowLabelInFixedPosition) tutorialUILabel.StartTracking(target, step.IndicateFromDirection);
    }
}
