namespace PexloGames;

/// <summary>Gives other components access to the label's text, so that they can change its term.</summary>
public sealed class TermSwitcher : Component
{
    public LocalisedLabel? localize { get => field.Alive(); private set; }

    protected override void OnStarted() => localize = Object.Get<LocalisedLabel>();
}
