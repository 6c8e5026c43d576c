/*
 * Fades in the text about multiplayer when called by name, and hides it again when the lesson
 * finishes.
 */
namespace PexloGames;

/// <summary>The lesson about the story page and playing with others.</summary>
public sealed class StoryUITutorial : InSceneTutorial
{
    public AlphaTweener? multiplayerUnlockedTextTweener;

    public override void RaiseTutorialFinished()
    {
        multiplayerUnlockedTextTweener.Alive()?.Object.ActiveSelf = false;
        base.RaiseTutorialFinished();
    }

    [ByName]
    public void DoMultiplayerUnlockedTextFadeIn()
    {
        if (multiplayerUnlockedTextTweener.Alive() is not { } fade) return;

        fade.Object.ActiveSelf = true;
        // Rewinding first lets a repeated call fade in from the start.
        fade.ResetToBeginning();
        fade.PlayForward();
    }
}
