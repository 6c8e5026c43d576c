/*
 * Adds tweens for a widget's alpha, for turns about an object's own axis and for text that types
 * itself. Each method returns its tween, so that the caller can chain settings or stop it. The
 * rotation and the typing work out their whole state from the share of time passed, not from the
 * step before, so uneven frames add no error.
 */
namespace PexloGames;

public static partial class TweenExtensions
{
    const string upper = "ABCDEFGHIJKLMNOPQRSTUVWXYZ", numerals = "0123456789";

    public static Tween DoWidgetTweenAlpha(this Widget widget, float finalAlpha, float duration) =>
        Soft(Tweens.To(() => widget.Colour, colour => widget.Colour = colour, widget.Colour.WithAlpha(finalAlpha), duration, widget));

    public static Tween DoWidgetTweenAlpha(this Widget widget, float initialAlpha, float finalAlpha, float duration)
    {
        // The starting alpha is applied at once, before the tween's first step.
        widget.Colour = widget.Colour.WithAlpha(initialAlpha);
        return widget.DoWidgetTweenAlpha(finalAlpha, duration);
    }

    public static void KillTweener(Tween? tweener) => tweener?.Kill();

    /// <summary>Rotates by an angle in degrees about one of the object's own axes.</summary>
    public static Tween DoRotateOnAxis(this SceneObject transform, Vector3 axis, float angle, float duration)
    {
        // Taken once, so each step turns from the same start. Multiplying on the right makes the
        // turn follow the object's own axes.
        var from = transform.LocalRotation;
        return Tweens.Along(share => transform.LocalRotation = from * Turn.By(axis * angle * share), duration, transform).With(Tweens.UsualEase);
    }

    /// <summary>
    /// Two rotations in direction -1 give an angle of -720 degrees.
    /// </summary>
    public static Tween DoCompleteRotationOnAxis(this SceneObject transform, Vector3 axis, int numberOfRotations, int direction, float duration) =>
        transform.DoRotateOnAxis(axis, numberOfRotations * direction * 360, duration);

    /// <summary>Writes a text letter by letter. Markup such as [b] is written at once, and the letters to come can be scrambled.</summary>
    public static Tween TypeText(this Label target, string endValue, float duration, bool richTextEnabled = true, ScrambleMode scrambleMode = ScrambleMode.None,
        string scrambleChars = "")
    {
        // ScrambleMode.All falls to the last arm, which joins both cases and the digits.
        string letters = scrambleMode switch
        {
            ScrambleMode.None => "",
            ScrambleMode.Uppercase => upper,
            ScrambleMode.Lowercase => upper.ToLowerInvariant(),
            ScrambleMode.Numerals => numerals,
            ScrambleMode.Custom => scrambleChars,
            _ => upper + upper.ToLowerInvariant() + numerals,
        };
        target.text = "";
        return Tweens.Along(share =>
        {
            // The count covers markup characters too, so a long tag takes up part of the duration.
            int end = (int)MathF.Round(share * endValue.Length);
            // If the cut falls inside a tag, it moves past the closing bracket. In "[b]Hi" a share
            // of 0.2 gives end 1; the bracket closes at 2, so end becomes 3 and no half tag shows.
            // Without a closing bracket, close is -1 and the cut stays.
            if (richTextEnabled && endValue.LastIndexOf('[', Math.Max(end - 1, 0)) is >= 0 and var mark && endValue.IndexOf(']', mark) is var close
                && close >= end)
                end = close + 1;
            // Each character still to come gets a new random letter on every step, so the text
            // keeps its full length while it is typed.
            target.text = endValue[..end] + (letters == "" ? "" : string.Concat(endValue[end..].Select(_ => letters[Chance.Range(0, letters.Length)])));
        }, duration, target).With(Ease.Linear);
    }
}
