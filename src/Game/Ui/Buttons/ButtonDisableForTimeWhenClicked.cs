/*
 * Rests its button for disableTime seconds after each click and keeps the end of that rest, so
 * that others can ask IsResting.
 */
namespace PexloGames;

/// <summary>Ignores the second click of a double click.</summary>
public sealed class ButtonDisableForTimeWhenClicked : Component
{
    public float disableTime = 0.2f;

    /// <summary>
    /// Negative infinity means not resting before the first click.
    /// </summary>
    double restsUntil = double.NegativeInfinity;

    public bool IsResting => Time.RealSinceStart < restsUntil;

    [ByName]
    public void DisableButtonForTime()
    {
        restsUntil = Time.RealSinceStart + disableTime;
        if (Object.Get<Button>() is { } button) UIFramework.Instance?.DisableButtonForSeconds(button, disableTime);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(DisableButtonForTime);
}
