/*
 * Plays the opening of the page as one tween sequence under the component's Id. Each opening first
 * returns everything to the closed state, then either draws the frame with the beams or sets it
 * complete, and finally fades the panels in. Hiding uses the same reset, which also stops an
 * opening that is still running.
 */
namespace PexloGames;

/// <summary>The opening animation of the story page: two beams draw its frame the first time, later it fades in.</summary>
public sealed class QuestViewOpenAnimation : GraphicEffectUIParent
{
    static readonly Vector3 closed = new(0, 0, 1), beamClosed = new(0, 1, 1);

    public Sprite screenFill = null!, frameTop = null!, frameBottom = null!;
    public SceneObject laserTop = null!, laserBottom = null!;
    public AudioClip? questViewOpenSound;
    public float soundDelay = 0.1f, animationTimescale = 1;
    public Panel contentPanel = null!, splashPanel = null!;
    public Panel? closeButtonPanel, goButtonPanel;
    /// <summary>
    /// Cleared only when an opening completes, so the beams are drawn until one has run to its end.
    /// </summary>
    public bool isFirstPreview = true;

    public override void ShowChildren()
    {
        Object.ActiveSelf = true;
        MoveInEffect();
    }

    public override void HideChildren() => ResetWindow();

    protected override void BeginHidden()
    {
        if (UIFramework.Instance is not null) ResetWindow();
    }

    void MoveInEffect()
    {
        ResetWindow();
        IsAnimating = true;
        var opening = Tweens.Sequence().As(Id).AtSpeed(animationTimescale);
        if (isFirstPreview) DrawFrame(opening);
        else
        {
            // The reset has just closed the fill and emptied the frame, so without the beams both
            // must be set open here.
            screenFill.Object.LocalScale = Vector3.One;
            frameTop.fillAmount = frameBottom.fillAmount = 1;
        }

        // The sequence is empty after a skipped frame drawing, so the fades start at 0; otherwise
        // they wait for the beams to close.
        float end = opening.Duration;
        opening.Insert(end, splashPanel.FadeTo(1, 1));
        foreach (var panel in (ReadOnlySpan<Panel?>)[contentPanel, closeButtonPanel, goButtonPanel])
            if (panel.Alive() is { } shown) opening.Insert(end + 0.1f, shown.FadeTo(1, 1));
        opening.Insert(end + 0.1f, screenFill.FadeTo(0.85f, 1.33f));
        opening.OnComplete(() =>
        {
            isFirstPreview = IsAnimating = false;
        });
    }

    void DrawFrame(Sequence opening)
    {
        opening.DoAt(soundDelay, () => SoundManager.Instance?.PlayPageOpened(questViewOpenSound));
        opening.Insert(0.33f, screenFill.Object.ScaleTo(new Vector3(1, 0.01f, 1), 0.33f).With(Ease.InOutExpo));
        opening.Insert(0.8f, screenFill.Object.ScaleTo(Vector3.One, 0.66f).With(Ease.InOutExpo));
        foreach (var (beam, degrees, frame) in (ReadOnlySpan<(SceneObject, float, Sprite)>)[(laserTop, 0, frameTop), (laserBottom, -180, frameBottom)])
        {
            opening.Insert(1, beam.ScaleTo(Vector3.One, 0.8f).With(Ease.OutExpo));
            opening.Insert(1.15f, beam.TurnTo(new Vector3(0, 0, degrees), 1));
            opening.Insert(1.15f, frame.FillTo(1, 1).With(Ease.InOutExpo));
        }
        // The turns and frame fills end last, at 1.15 + 1 = 2.15, if the sound delay is not
        // longer. The beams then begin to close at 1.95 and are gone at 2.61.
        float fading = opening.Duration - 0.2f;
        opening.Insert(fading, laserTop.ScaleTo(beamClosed, 0.66f).With(Ease.InCirc));
        opening.Insert(fading, laserBottom.ScaleTo(beamClosed, 0.66f).With(Ease.InCirc));
    }

    /// <summary>
    /// Kills the tweens first, since a running one would overwrite the values set here. The beams
    /// start half a turn away from the angles to which DrawFrame turns them.
    /// </summary>
    void ResetWindow()
    {
        Tweens.Kill(Id);
        IsAnimating = false;
        screenFill.Object.LocalScale = closed;
        screenFill.alpha = 0.5f;
        contentPanel.alpha = splashPanel.alpha = 0;
        closeButtonPanel.Alive()?.alpha = 0;
        goButtonPanel.Alive()?.alpha = 0;
        frameTop.fillAmount = frameBottom.fillAmount = 0;
        laserTop.LocalRotation = Turn.By(new(0, 0, -180));
        laserBottom.LocalRotation = Quaternion.Identity;
        laserTop.LocalScale = laserBottom.LocalScale = beamClosed;
    }
}
