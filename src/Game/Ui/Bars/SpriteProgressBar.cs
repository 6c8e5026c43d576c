using System.Globalization;

namespace PexloGames;

/// <summary>A row of lights that shows a progress, with its percentage.</summary>
public class SpriteProgressBar : Component
{
    /// <summary>As a share, 53 % is a little less.</summary>
    const float roundingError = 0.001f;
    const float secondsPerPip = 0.075f, shortest = 0.2f, longest = 0.66f;

    public Label? valueLabel;
    public string activeSprite = "pip_active";
    public string inactiveSprite = "pip";
    public float activeAlpha = 1;
    public float inactiveAlpha = 0.1f;

    /// <summary>In the order in which they light up.</summary>
    public Sprite[] pips = [];

    float value;
    int written;

    int Pips => (int)MathF.Floor(pips.Length * value);
    int Percent => (int)MathF.Floor(value * 100 + roundingError);
    string TweenId => field ??= Id.ToString(CultureInfo.InvariantCulture) + "SetValue";

    public void SetValue(float value01, bool isImmediate = false, Action? onComplete = null)
    {
        value = value01;
        Tweens.Kill(TweenId);
        var moves = ValueAnimation(Pips, Percent, isImmediate);
        if (onComplete is not null) moves.OnComplete(onComplete);
    }

    public void ResetBar()
    {
        value = 0;
        ShowValue();
    }

    /// <summary>Returns the animation. For an immediate change it is empty, and everything has been set when this returns.</summary>
    protected Sequence ValueAnimation(int pipsToShow, int targetPercent, bool isImmediate)
    {
        var moves = Tweens.Sequence().As(TweenId);
        if (isImmediate)
        {
            ShowPips(pipsToShow);
            ShowPercent(targetPercent);
            return moves;
        }

        int lit = pips.Count(pip => pip.sprite == activeSprite), percent = written;
        float seconds = Math.Clamp(MathF.Abs(secondsPerPip * pipsToShow - lit), shortest, longest);
        moves.Insert(0, Tweens.To(() => lit, now => lit = now, pipsToShow, seconds, this));
        moves.Insert(0, Tweens.To(() => percent, now => percent = now, targetPercent, seconds, this));
        return moves.OnUpdate(() =>
        {
            ShowPips(lit);
            ShowPercent(percent);
        });
    }

    /// <summary>Shows what it was told last, also after the player has looked at something else.</summary>
    protected override void OnEnabled() => ShowValue();

    protected override void OnDestroyed() => Tweens.Kill(TweenId);

    void ShowValue()
    {
        ShowPips(Pips);
        ShowPercent(Percent);
    }

    void ShowPips(int count)
    {
        for (int i = 0; i < pips.Length; i++)
            (pips[i].sprite, pips[i].alpha) = i < count ? (activeSprite, activeAlpha) : (inactiveSprite, inactiveAlpha);
    }

    /// <summary>Pads a single digit, so that it stands under the second digit of larger numbers.</summary>
    void ShowPercent(int percent)
    {
        written = percent;
        valueLabel.Alive()?.text = string.Create(CultureInfo.InvariantCulture, $"{percent,2}{Terms.Say("%")}");
    }
}
