namespace PexloGames;

/// <summary>Plays a film as soon as the player can see it, and starts the talk afterwards. Once the talk was heard, the film does not repeat.</summary>
public sealed class PlayCutsceneActivation : InSceneActivation
{
    public TimelineCutscene timelineCutscene = null!;

    public override bool LeadsToTalk => true;

    public override void Activate(SceneReference sceneRef)
    {
        if (!QuestDialogueHandler.IsTalkAhead) return;

        CutsceneSkipper.Instance?.ShowForCutscene(timelineCutscene);
        Objects.First<TutorialUIDisabler>()?.DisableUIElements();
        if (LoadingScreenController.Instance is { IsShowing: true } screen) screen.AddFadeOutCallback(Play);
        else Play();

        StopListening();
        PlayerScreen.Instance?.OnViewChanged += TalkInFollowView;
    }

    protected override void OnDestroyed()
    {
        StopListening();
        LoadingScreenController.Instance?.RemoveFadeOutCallback(Play);
    }

    void Play()
    {
        LoadingScreenController.Instance?.RemoveFadeOutCallback(Play);
        timelineCutscene.PlayCutscene();
    }

    void TalkInFollowView(ViewNames? before, ViewNames? now)
    {
        if (now != ViewNames.Follow) return;

        StopListening();
        if (TutorialManager.Instance is not { tutorialIsRunning: true }) Objects.First<TutorialUIDisabler>()?.EnableAllUIElements();
        Objects.First<QuestDialogueHandler>()?.PlayQuestDialogueAfterScene();
    }

    void StopListening() => PlayerScreen.Instance?.OnViewChanged -= TalkInFollowView;
}
