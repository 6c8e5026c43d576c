namespace PexloGames;

/// <summary>Opens a view when an event in content calls it.</summary>
public sealed class SwapViewTo : Component
{
    public MainSceneUIManager uiManager = null!;
    public ViewNames switchTo;

    [ByName] public void SwitchTo() => uiManager.Alive()?.ChangeView(switchTo);
}
