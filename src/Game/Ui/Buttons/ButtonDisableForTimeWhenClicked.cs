namespace PexloGames;

/// <summary>Keeps a double tap from counting twice.</summary>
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
