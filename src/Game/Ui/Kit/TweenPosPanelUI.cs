/*
 * Slides a panel by playing its tweener forward to show it and in reverse to hide it.
 * ToggleMovingPanelParent turns the arrow, stores the state and tells listeners in the same step.
 * The two coroutines play the tweeners directly, without touching CurrentlyShowing or raising
 * OnToggleChange.
 */
namespace PexloGames;

/// <summary>A panel that slides in and out, with an arrow that shows its state.</summary>
public sealed class TweenPosPanelUI : Component
{
    public PositionTweener positionTween = null!;

    /// <summary>Two more panels that slide out together with it.</summary>
    public PositionTweener? TweenPosPT, TweenPosCDT;
    public SceneObject arrowButton = null!;
    public Button? chestButton;

    public Signal OnToggleChange { get; } = new();

    public bool CurrentlyShowing { get; private set; }

    [ByName] public void ButtonToggleGrid() => ToggleMovingPanelParent(!CurrentlyShowing, true);

    /// <summary>
    /// The second argument is about the arrow and the chest button, not the panel: a closed panel
    /// can keep its arrow, as ButtonToggleGrid does, so that it can be opened again.
    /// </summary>
    public void ToggleMovingPanelParent(bool on, bool enableActivity)
    {
        Play(positionTween, on);
        if (arrowButton.Get<RotationTweener>() is { } arrow) Play(arrow, on);
        // Stored before the signal is raised, so that listeners read the new state.
        CurrentlyShowing = on;
        TogglePanelToggleButtons(enableActivity);
        OnToggleChange.Raise();
    }

    /// <summary>
    /// The arrow moves in or out through the framework, while the object of the chest button is
    /// switched at once.
    /// </summary>
    public void TogglePanelToggleButtons(bool on)
    {
        if (on) UIFramework.Instance?.MoveIn(arrowButton);
        else UIFramework.Instance?.MoveOut(arrowButton);
        chestButton.Alive()?.Object.ActiveSelf = on;
    }

    public IEnumerator<Wait> TweenOutAll()
    {
        // Nothing moves unless both extra panels are alive, but the wait below follows in either
        // case.
        if (TweenPosCDT.Alive() is { } one && TweenPosPT.Alive() is { } other)
        {
            Play(positionTween, false);
            Play(one, false);
            Play(other, false);
        }
        // A fixed second that does not depend on the tweeners' durations; longer ones would still
        // be running when the caller goes on.
        yield return Wait.RealSeconds(1);
    }

    /// <summary>Moves the contents out and in again while the panel stays.</summary>
    public IEnumerator<Wait> TweenAllOutAndIn()
    {
        yield return Wait.Until(Start(TweenOutAll()));
        // Checked again because a panel may have been destroyed during the wait.
        if (TweenPosCDT.Alive() is not { } one || TweenPosPT.Alive() is not { } other) yield break;

        Play(one, true);
        Play(other, true);
    }

    static void Play(Tweener tweener, bool forward)
    {
        if (forward) tweener.PlayForward();
        else tweener.PlayReverse();
    }
}
