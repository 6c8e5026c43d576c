/*
 * Shows an amount, with or without an icon, then moves and fades by the tweeners on its own
 * object. Once the fade has finished the object destroys itself; without an AlphaTweener it stays.
 */
namespace PexloGames;

/// <summary>A reward's icon that floats up and fades.</summary>
public sealed class FadingReward : Component
{
    public Sprite rewardSprite = null!;
    public Label rewardAmount = null!;

    AlphaTweener? Fade => Object.Get<AlphaTweener>().Alive();

    public void SetReward(int amount) => rewardAmount.text = Terms.Number(amount);

    public void SetReward(int amount, string spriteName)
    {
        SetReward(amount);
        rewardSprite.sprite = spriteName;
    }

    /// <summary>
    /// A delay of 0.5 and a duration of 1.5 give 2.
    /// </summary>
    public float GetRewardShowTime() => Fade is { } fade ? fade.delay + fade.duration : 0;

    protected override void OnStarted()
    {
        Object.Get<PositionTweener>()?.PlayForward();
        if (Fade is not { } fade) return;

        fade.Finished.AddOnce(() => Objects.Destroy(Object));
        fade.PlayForward();
    }
}
