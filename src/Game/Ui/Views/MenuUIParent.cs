namespace PexloGames;

/// <summary>The navigation and the title that all menu pages share.</summary>
public sealed class MenuUIParent : UIParent
{
    const float secondsToGiveWay = 0.15f;

    public LeftNavButton[] leftNavButtons = [];
    public Label headerLabel = null!;

    /// <summary>Sets the title and highlights the button of the open page.</summary>
    public void ShowPage(string title)
    {
        foreach (var button in leftNavButtons)
            if (button.IsAlive) button.SetToggle(PlayerScreen.IsShowingView(button.viewToShow));
        (headerLabel.Object.Get<LocalisedLabel>() ?? headerLabel.Object.Add<LocalisedLabel>()).Term = title;
    }

    /// <summary>A long message in the title bar takes the title's place.</summary>
    protected override void Tick()
    {
        if (!Showing) return;

        bool isCovered = UIFramework.Instance?.CurrentInfo?.GetBelow<StepsAside>()?.ReachesOver(headerLabel) == true;
        headerLabel.alpha = Numbers.Toward(headerLabel.alpha, isCovered ? 0 : 1, Delta / secondsToGiveWay);
    }
}
