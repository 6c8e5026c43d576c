namespace PexloGames;

/// <summary>Holds the words of a label for whoever wants to exchange them.</summary>
public sealed class TermSwitcher : Component
{
    public LocalisedLabel? localize { get => field.Alive(); private set; }

    protected override void OnStarted() => localize = Object.Get<LocalisedLabel>();
}
