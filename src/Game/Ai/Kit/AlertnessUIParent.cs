namespace PexloGames;

/// <summary>Shows how alert a dinosaur is. The meter is never quite empty.</summary>
public sealed class AlertnessUIParent : UIParent
{
    const float leastFill = 0.25f, speed = 2;

    public Sprite fillSprite = null!;

    /// <summary>Moves the meter a little towards the value, so it has to be called in every frame.</summary>
    public void SetFillAmount(float percent) =>
        fillSprite.fillAmount = Numbers.Lerp(fillSprite.fillAmount, Math.Clamp(percent, leastFill, 1), speed * Time.Delta);
}
