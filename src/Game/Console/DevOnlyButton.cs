namespace PexloGames;

/// <summary>Starts a new player somewhere later in the game. Only there where the game is tested.</summary>
public sealed class DevOnlyButton : Component
{
    [ByName] public void DevSkipTutorial() => StartWith(DevConsole.SKIP_TUTORIAL_KEY);
    [ByName] public void DevTestSurvival() => StartWith(DevConsole.TEST_SURVIVAL_KEY);

    protected override void OnEnabled()
    {
        if (!Debug.isDebugBuild) Object.ActiveSelf = false;
    }

    /// <summary>The console finds the note once the game has begun.</summary>
    static void StartWith(string key)
    {
        if (!Debug.isDebugBuild) return;

        Preferences.Protected.SetBool(key, true);
        Objects.First<StartGUICallerScript>()?.OnAcceptButtonPressed();
    }
}
