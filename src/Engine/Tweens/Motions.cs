/*
 * Builds tweens that change a property of an object, widget, panel or sprite, and starts them
 * through Tweens. Plain changes hand over a getter, a setter and an end value; TurnBy, jumps,
 * punches and shakes compute the value from the progress and a start captured in OnStart. That
 * handler runs once, before the first step, so a tween waiting in a sequence starts from where the
 * object is by then. The changed object is also the target, so its destruction ends the tween.
 */
using System.Numerics;

namespace Engine;

/// <summary>Common tweens for objects and widgets.</summary>
public static class Motions
{
    public static Tween MoveTo(this SceneObject o, Vector3 world, float seconds) => Tweens.To(() => o.Position, p => o.Position = p, world, seconds, o);
    public static Tween MoveLocalTo(this SceneObject o, Vector3 local, float seconds) =>
        Tweens.To(() => o.LocalPosition, p => o.LocalPosition = p, local, seconds, o);
    /// <summary>
    /// X and Z are read anew at each step, so another tween can change them meanwhile.
    /// </summary>
    public static Tween MoveLocalYTo(this SceneObject o, float y, float seconds) =>
        Tweens.To(() => o.LocalPosition.Y, to => o.LocalPosition = o.LocalPosition with { Y = to }, y, seconds, o);
    public static Tween ScaleTo(this SceneObject o, Vector3 scale, float seconds) => Tweens.To(() => o.LocalScale, s => o.LocalScale = s, scale, seconds, o);
    public static Tween ScaleTo(this SceneObject o, float scale, float seconds) => o.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Rotates to local angles in degrees, in the shorter direction.</summary>
    public static Tween TurnTo(this SceneObject o, Vector3 degrees, float seconds) => o.TurnTo(Turn.By(degrees), seconds);

    public static Tween TurnTo(this SceneObject o, Quaternion local, float seconds) =>
        Tweens.Start(new ValueTween<Quaternion>(() => o.LocalRotation, r => o.LocalRotation = r, _ => local, Between), seconds, o);

    /// <summary>Rotates by these angles about the object's own axes. More than one turn is possible.</summary>
    public static Tween TurnBy(this SceneObject o, Vector3 degrees, float seconds)
    {
        var start = Quaternion.Identity;
        // The angles are scaled before they become a rotation: 720 degrees pass 360 at half the
        // way, while a blend between two rotations would lose the whole turns.
        return Tweens.Along(share => o.LocalRotation = start * Turn.By(degrees * share), seconds, o).OnStart(() => start = o.LocalRotation);
    }

    /// <summary>Moves in several jumps. The power is their height.</summary>
    public static Tween JumpTo(this SceneObject o, Vector3 local, float power, int jumps, float seconds)
    {
        var start = Vector3.Zero;
        // Linear makes all jumps equally long; another ease chained by the caller replaces it.
        return Tweens.Along(Step, seconds, o).With(Ease.Linear).OnStart(() => start = o.LocalPosition);

        void Step(float share)
        {
            // With 2 jumps, a share of 0.25 gives 0.5, the top, where 4 * 0.5 * 0.5 = 1 times the
            // power. At share 1 the remainder is 0, so the object lands exactly on the end point.
            float within = share * jumps % 1;
            o.LocalPosition = Vector3.Lerp(start, local, share) + new Vector3(0, power * 4 * within * (1 - within), 0);
        }
    }

    public static Tween FadeTo(this Widget widget, float alpha, float seconds) => Tweens.To(() => widget.alpha, a => widget.alpha = a, alpha, seconds, widget);
    public static Tween FadeTo(this Panel panel, float alpha, float seconds) => Tweens.To(() => panel.alpha, a => panel.alpha = a, alpha, seconds, panel);
    public static Tween ColourTo(this Widget widget, Colour colour, float seconds) =>
        Tweens.To(() => widget.Colour, c => widget.Colour = c, colour, seconds, widget);
    public static Tween FillTo(this Sprite sprite, float amount, float seconds) =>
        Tweens.To(() => sprite.fillAmount, a => sprite.fillAmount = a, amount, seconds, sprite);

    /// <summary>Enlarges the object and lets it swing back.</summary>
    public static Tween PunchScale(this SceneObject o, Vector3 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(() => o.LocalScale, s => o.LocalScale = s, Swings.Punch(amount, seconds, vibrato, elasticity), seconds, o);

    public static Tween PunchPosition(this SceneObject o, Vector3 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        Swing(() => o.LocalPosition, p => o.LocalPosition = p, Swings.Punch(amount, seconds, vibrato, elasticity), seconds, o);

    /// <summary>The amount is in degrees.</summary>
    public static Tween PunchRotation(this SceneObject o, Vector3 amount, float seconds, int vibrato = 10, float elasticity = 1) =>
        SwingRotation(o, Swings.Punch(amount, seconds, vibrato, elasticity), seconds);

    /// <summary>Shakes the object around its position. The randomness is the deviation from the opposite direction, in degrees.</summary>
    public static Tween ShakePosition(this SceneObject o, float seconds, float strength = 1, int vibrato = 10, float randomness = 90, bool fadesOut = true) =>
        Swing(() => o.LocalPosition, p => o.LocalPosition = p, Swings.Shake(seconds, strength, vibrato, randomness, fadesOut), seconds, o);

    /// <summary>
    /// Shake leaves Z at 0, so the swing has no Z angle.
    /// </summary>
    public static Tween ShakeRotation(this SceneObject o, float seconds, float strength = 90, int vibrato = 10, float randomness = 90, bool fadesOut = true) =>
        SwingRotation(o, Swings.Shake(seconds, strength, vibrato, randomness, fadesOut), seconds);

    /// <summary>
    /// Each step sets start plus offset instead of adding to the current value, so nothing
    /// accumulates. It is linear because Swings.At eases between its turns itself. The first and
    /// last turns are zero, so the value ends at start.
    /// </summary>
    static Tween Swing(Func<Vector3> get, Action<Vector3> set, Swings swings, float seconds, IMortal target)
    {
        var start = Vector3.Zero;
        return Tweens.Along(share => set(start + swings.At(share)), seconds, target).With(Ease.Linear).OnStart(() => start = get());
    }

    static Tween SwingRotation(SceneObject o, Swings swings, float seconds)
    {
        var start = Quaternion.Identity;
        return Tweens.Along(share => o.LocalRotation = start * Turn.By(swings.At(share)), seconds, o).With(Ease.Linear).OnStart(() => start = o.LocalRotation);
    }

    /// <summary>Also extrapolates.</summary>
    static Quaternion Between(Quaternion from, Quaternion to, float share)
    {
        // A quaternion and its negative are the same rotation; a negative dot product shows that
        // the negated end is nearer.
        if (Quaternion.Dot(from, to) < 0) to = -to;
        return Quaternion.Normalize(Quaternion.Slerp(from, to, share));
    }
}
