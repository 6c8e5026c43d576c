namespace PexloGames;

/// <summary>Ignores the second click of a double click.</summary>
public sealed class ButtonDisableForTimeWhenClicked : Component
{
    public float disableTime = 0.2f;

    [ByName]
    public void DisableButtonForTime()
    {
        if (Object.Get<Button>() is { } button) UIFramework.Instance?.DisableButtonForSeconds(button, disableTime);
    }

    protected override void OnCreated() => Object.Get<Button>()?.Clicks.Add(DisableButtonForTime);
}
