namespace PexloGames;

/// <summary>Switches off what a new player does not need yet.</summary>
[Unfinished("nothing is switched off")]
public sealed class TutorialUIDisabler : Component
{
    public void DisableUIElements() { }
    public void EnableAllUIElements() { }
}
