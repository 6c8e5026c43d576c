namespace PexloGames;

/// <summary>The opening story of a new player.</summary>
[Unfinished("there is no story, and play begins at once")]
public sealed class StoryBoardState : GameState
{
    public override void StartState()
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        gameStateMachine!.GoToState(GameStateName.Normal);
    }
}
