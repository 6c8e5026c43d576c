namespace PexloGames;

/// <summary>Shows a new random fact whenever the loading screen appears.</summary>
public sealed class FactShelf : Component
{
    public Label label = null!;

    protected override void OnStarted()
    {
        Hear(LoadingScreenController.Instance?.OnFadeInStart, ShowNext);
        ShowNext();
    }

    void ShowNext() => (label.Object.Get<LocalisedLabel>() ?? label.Object.Add<LocalisedLabel>()).Term = RandomFacts.Any;
}
