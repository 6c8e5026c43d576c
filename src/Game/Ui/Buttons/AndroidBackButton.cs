namespace PexloGames;

/// <summary>A button that can also be pressed with the back key.</summary>
public sealed class AndroidBackButton : Component
{
    /// <summary>Of all visible buttons, the back key presses those with the highest priority.</summary>
    public int ignoreOtherButtonsPriority;

    public Button? button => Object.Get<Button>().Alive();

    public void TriggerButton() => button?.Click();

    protected override void OnCreated() => AndroidBackEventManager.AddBackButton(this);
}
