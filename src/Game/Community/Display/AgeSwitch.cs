namespace PexloGames;

/// <summary>
/// The switch with which a player corrects his age. The chat changes at once; buttons and pages that lead out of the game change at
/// the next start.
/// </summary>
public sealed class AgeSwitch : Component
{
    public CustomToggle toggle = null!;

    protected override void OnEnabled() => toggle.SetToggle(PlayerAge.IsOver13);
    protected override void OnStarted() => Hear(toggle.OnClicked, Switch);

    void Switch()
    {
        PlayerAge.IsOver13 = !PlayerAge.IsOver13;
        toggle.SetToggle(PlayerAge.IsOver13);
        Chat.Instance?.Clear();
    }
}
