/*
 * Turns a remaining time into the filled share of a sprite and a label of whole seconds; nothing
 * here counts down, so the caller has to pass the time again as it changes.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Covers a button during its cooldown.</summary>
public sealed partial class CooldownSprite : Component
{
    /// <summary>Shows the remaining seconds.</summary>
    public Label? secondsLabel;

    int written = -1;

    public Sprite sprite => Object.Get<Sprite>()!;

    public void SetCooldownFillPercent(float currentCooldownTime, float totalCooldownTime)
    {
        // With 2.5 of 10 seconds left the fill is 0.25 and the label says 3. A total of 0 leaves
        // the button uncovered.
        sprite.fillAmount = totalCooldownTime > 0 ? Math.Clamp(currentCooldownTime / totalCooldownTime, 0, 1) : 0;
        WriteSeconds((int)MathF.Ceiling(currentCooldownTime));
    }

    /// <summary>Covers the button without a cooldown.</summary>
    public void CoverAll()
    {
        sprite.fillAmount = 1;
        WriteSeconds(0);
    }

    protected override void OnCreated()
    {
        if (sprite.fill == Fill.Whole) sprite.fill = Fill.Round;
    }

    void WriteSeconds(int seconds)
    {
        // The text is set only when the number changes. The initial -1 lets even a first 0
        // through.
        if (seconds == written || secondsLabel.Alive() is not { } label) return;

        written = seconds;
        label.text = seconds > 0 ? seconds.ToString(CultureInfo.InvariantCulture) : "";
    }
}
