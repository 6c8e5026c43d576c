namespace PexloGames;

/// <summary>Ends a running tutorial and enables the whole interface.</summary>
public sealed class EndTutorialActivation : QuestActivation
{
    public bool enableAllUIElements;

    protected override void ActivateImpl()
    {
        TutorialManager.Instance?.EndTutorial(enableAllUIElements, true);
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
    }
}
