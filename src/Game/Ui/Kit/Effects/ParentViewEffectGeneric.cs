/*
 * Runs each move as one sequence under Id and keeps IsAnimating true until it completes, which is
 * what UIParentEventEmitter waits for.
 */
namespace PexloGames;

/// <summary>Enlarges a widget when its group appears, and hides it without an animation.</summary>
public sealed class ParentViewEffectGeneric : GraphicEffectBase, IParentEffect
{
    const float seconds = 0.2f, atOnce = 10000;

    public bool IsAnimating { get; private set; }

    public void MoveInEffect(bool isImmediate)
    {
        var growing = Begin().Insert(0, Object.ScaleTo(1, seconds).With(Ease.OutCirc));
        if (Object.Get<Widget>() is { } widget) growing.Insert(0, widget.FadeTo(1, seconds).With(Ease.OutCirc));
        // An immediate move is still a tween, cut from 0.2 seconds to 0.00002, so it also ends
        // through OnComplete.
        growing.AtSpeed(isImmediate ? atOnce : 1);
    }

    /// <summary>
    /// Hiding is a step in the sequence too, so it clears IsAnimating in the same way.
    /// </summary>
    public void MoveOutEffect(bool isImmediate) => Begin().Do(() =>
    {
        Object.Get<Widget>()?.alpha = 0;
        Object.LocalScale = Vector3.Zero;
    });

    Sequence Begin()
    {
        IsAnimating = true;
        Tweens.Kill(Id);
        return Tweens.Sequence().As(Id).OnComplete(() => IsAnimating = false);
    }
}
