/*
 * Fades a panel's alpha with an ease, added by Soft, that starts and ends slowly.
 */
namespace PexloGames;

/// <summary>Tweens that several pages share.</summary>
public static partial class TweenExtensions
{
    public static Tween DoWidgetTweenAlpha(this Panel panel, float finalAlpha, float duration) => Soft(panel.FadeTo(finalAlpha, duration));

    static Tween Soft(Tween tween) => tween.With(Ease.InOutSine);
}
