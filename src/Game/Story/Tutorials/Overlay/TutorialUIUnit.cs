namespace PexloGames;

/// <summary>What the player sees of a tutorial: words, a circle of light around what they are about, and sometimes a button to go on.</summary>
public sealed class TutorialUIUnit : Component
{
    const float secondsToRead = 0.8f;

    public TutorialIndicator tutorialIndicator = null!;
    public TutorialUILabel tutorialUILabel = null!;
    public Button tutorialOkButton = null!;

    double shownSince;

    // Groups that come and go.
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

    /// <summary>The words stay.</summary>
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

    [ByName] public void HideLabel() => LabelParent.Hide();
    [ByName] public void DestroyIndicator() => Objects.Destroy(tutorialIndicator);

    public void PointToObject(SceneObject target, TutorialIndicator indicator, Vector3 pointFromDir) => indicator.StartTracking(target, pointFromDir);

    protected override void OnCreated() => LabelParent = tutorialUILabel.objectToUpdatePos.Get<UIParent>()!;

    /// <summary>Nobody says OK to what he cannot read, nor with a key that he hammers in a fight to what he has not read.</summary>
    protected override void Tick() => tutorialOkButton.Collider.Enabled = tutorialUILabel.panel.alpha > 0 && Time.RealSinceStart - shownSince > secondsToRead;

    void ShowIndicator(SceneObject target, ITutorialUIStep step)
    {
        indicatorParent.Show();
        tutorialIndicator.objectToUpdatePos.ActiveSelf = true;
        tutorialIndicator.StartTracking(target, step.IndicateFromDirection);
        if (!step.ShowLabelInFixedPosition) tutorialUILabel.StartTracking(target, step.IndicateFromDirection);
    }
}
