namespace PexloGames;

/// <summary>The player knows enough. What runs ends here.</summary>
public sealed class EndTutorialActivation : QuestActivation
{
    public bool enableAllUIElements;

    protected override void ActivateImpl()
    {
        TutorialManager.Instance?.EndTutorial(enableAllUIElements, true);
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
    }
}
