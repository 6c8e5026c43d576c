namespace PexloGames;

/// <summary>The navigation and the title that all menu pages share.</summary>
public sealed class MenuUIParent : UIParent
{
    public LeftNavButton[] leftNavButtons = [];
    public Label headerLabel = null!;

    /// <summary>Sets the title and highlights the button of the open page.</summary>
    public void ShowPage(string title)
    {
        foreach (var button in leftNavButtons)
            if (button.IsAlive) button.SetToggle(PlayerScreen.IsShowingView(button.viewToShow));
        (headerLabel.Object.Get<LocalisedLabel>() ?? headerLabel.Object.Add<LocalisedLabel>()).Term = title;
    }
}
