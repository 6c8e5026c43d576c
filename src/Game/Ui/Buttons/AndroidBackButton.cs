namespace PexloGames;

/// <summary>A button that the back key presses too.</summary>
public sealed class AndroidBackButton : Component
{
    /// <summary>The key presses only those with the highest number on the screen.</summary>
    public int ignoreOtherButtonsPriority;

    public Button? button => Object.Get<Button>().Alive();

    public void TriggerButton() => button?.Click();

    protected override void OnCreated() => AndroidBackEventManager.AddBackButton(this);
}
