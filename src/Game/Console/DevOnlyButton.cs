namespace PexloGames;

/// <summary>Starts a new player at a later point of the game. Only in development builds.</summary>
public sealed class DevOnlyButton : Component
{
    [ByName] public void DevSkipTutorial() => StartWith(DevConsole.SKIP_TUTORIAL_KEY);
    [ByName] public void DevTestSurvival() => StartWith(DevConsole.TEST_SURVIVAL_KEY);

    protected override void OnEnabled()
    {
        if (!Debug.isDebugBuild) Object.ActiveSelf = false;
    }

    /// <summary>Saves the request. The console carries it out once the game has started.</summary>
    static void StartWith(string key)
    {
        if (!Debug.isDebugBuild) return;

        Preferences.Protected.SetBool(key, true);
        Objects.First<StartGUICallerScript>()?.OnAcceptButtonPressed();
    }
}
