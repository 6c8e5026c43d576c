/*
 * LayOut puts the buttons in the middle and gives their tweeners a target on the circle. Turn,
 * called by subclasses on each tick, shifts these targets by the time counted in t, and hides an
 * open wheel while the local player flies.
 */
namespace PexloGames;

/// <summary>A wheel whose buttons fly out from the middle and can keep turning around it.</summary>
public abstract class TweenedWheel : UIParent
{
    public List<PositionTweener> buttons = [];

    /// <summary>In degrees.</summary>
    public float angleOffset;
    public float radius;

    /// <summary>Seconds between two buttons.</summary>
    public float tweenDelay;
    public float tweenTime;

    /// <summary>In radians per second.</summary>
    public float rotationSpeed;
    public Curve? tweenCurve;

    float t;

    protected static bool IsFlying => PlayerSpawner.instance?.localPlayerJoyPawn.Alive()?.isFlying == true;

    protected void LayOut()
    {
        for (int i = 0; i < buttons.Count; i++)
        {
            var button = buttons[i];
            button.Object.LocalPosition = button.from = Vector3.Zero;
            button.to = PlaceOf(i);
            SetManner(button, i);
            if (button.Object.Get<ScaleTweener>() is { } grows) SetManner(grows, i);
        }
    }

    protected void Turn()
    {
        if (Showing && IsFlying)
        {
            Hide();
            return;
        }
        // At a speed of 0 or less the targets stay where LayOut put them.
        for (int i = 0; i < buttons.Count && rotationSpeed > 0; i++)
        {
            buttons[i].to = PlaceOf(i);
            // A button whose tween has ended is placed directly; until then only its target moves.
            if (buttons[i].Factor == 1) buttons[i].Object.LocalPosition = buttons[i].to;
        }
        t += Time.Delta;
    }

    /// <summary>
    /// The delay grows with the index: at a tweenDelay of 0.1, the third button (index 2) waits 0.2
    /// seconds.
    /// </summary>
    void SetManner(Tweener tween, int index) => (tween.duration, tween.delay, tween.curve) = (tweenTime, tweenDelay * index, tweenCurve);

    Vector3 PlaceOf(int index) => new(WheelCircle.Point(index, buttons.Count, radius, angleOffset, rotationSpeed * t), 0);
}
