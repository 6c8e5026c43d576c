namespace PexloGames;

/// <summary>Opens a view when content asks for it.</summary>
public sealed class SwapViewTo : Component
{
    public MainSceneUIManager uiManager = null!;
    public ViewNames switchTo;

    [ByName] public void SwitchTo() => uiManager.Alive()?.ChangeView(switchTo);
}
