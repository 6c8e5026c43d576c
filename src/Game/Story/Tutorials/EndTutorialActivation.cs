namespace PexloGames;

/// <summary>Ends the tutorial that runs, for good: the player knows enough.</summary>
public sealed class EndTutorialActivation : QuestActivation
{
    public bool enableAllUIElements;

    protected override void ActivateImpl()
    {
        TutorialManager.Instance?.EndTutorial(enableAllUIElements, true);
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
    }
}
