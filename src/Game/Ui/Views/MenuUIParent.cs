namespace PexloGames;

/// <summary>What all menus share: the way to the other menus, and the title.</summary>
public sealed class MenuUIParent : UIParent
{
    public LeftNavButton[] leftNavButtons = [];
    public Label headerLabel = null!;

    /// <summary>Marks the button of the present page.</summary>
    public void ShowPage(string title)
    {
        foreach (var button in leftNavButtons)
            if (button.IsAlive) button.SetToggle(button.viewToShow == mainUI?.CurrentViewName);
        (headerLabel.Object.Get<LocalisedLabel>() ?? headerLabel.Object.Add<LocalisedLabel>()).Term = title;
    }
}
