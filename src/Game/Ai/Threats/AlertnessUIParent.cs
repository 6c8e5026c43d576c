namespace PexloGames;

/// <summary>A meter of how watchful a dinosaur is. It never runs quite empty.</summary>
public sealed class AlertnessUIParent : UIParent
{
    const float leastFill = 0.25f, speed = 2;

    public Sprite fillSprite = null!;

    /// <summary>To be called in every frame: each call moves it a little nearer.</summary>
    public void SetFillAmount(float percent) => fillSprite.fillAmount = Numbers.Lerp(fillSprite.fillAmount, Math.Clamp(percent, leastFill, 1), speed * Time.Delta);
}
