namespace PexloGames;

/// <summary>Plays a film as soon as the player can see it, and starts the talk afterwards. Once the talk was heard, the film does not repeat.</summary>
public sealed class PlayCutsceneActivation : InSceneActivation
{
    public TimelineCutscene timelineCutscene = null!;

    /// <summary>In whose light it plays. The task before has switched it on, unless the game was closed since then.</summary>
    public Evening? evening;

    Routine? coming;

    public override bool LeadsToTalk => true;

    public override void Activate(SceneReference sceneRef)
    {
        if (!QuestDialogueHandler.IsTalkAhead) return;

        evening.Alive()?.GoOn();
        Stop(coming);
        StopListening();
        if (LoadingScreenController.Instance is { IsShowing: true } screen)
        {
            Objects.First<TutorialUIDisabler>()?.DisableUIElements();
            screen.AddFadeOutCallback(PlayWhenSeen);
        }
        else PlayWhenSeen();
    }

    protected override void OnDestroyed() => LoadingScreenController.Instance?.RemoveFadeOutCallback(PlayWhenSeen);

    /// <summary>The player may be reading or writing something, and the film would run behind it.</summary>
    void PlayWhenSeen()
    {
        LoadingScreenController.Instance?.RemoveFadeOutCallback(PlayWhenSeen);
        if (WouldBeSeen)
        {
            Play();
            return;
        }
        BringBackInterface();
        var group = Group;
        coming = this.SayInTurn(Importance.Talk, static () => WouldBeSeen, Play, () => QuestDialogueHandler.IsTalkAhead && Group == group);
    }

    static bool WouldBeSeen => PlayerScreen.CanShowFilm && Game.LocalRider is not { StillStrikes: true };

    static QuestData? Group => OversightModel.Instance?.StoryQuestController.QuestsModel?.GetCurrentQuestGroup();

    void Play()
    {
        CutsceneSkipper.Instance?.ShowForCutscene(timelineCutscene);
        Objects.First<TutorialUIDisabler>()?.DisableUIElements();
        timelineCutscene.PlayCutscene();
        Object.Get<ArriveActivation>()?.Arrive();
        Hear(PlayerScreen.Instance?.OnViewChanged, TalkInFollowView);
    }

    void TalkInFollowView(ViewNames? before, ViewNames? now)
    {
        if (now != ViewNames.Follow) return;

        StopListening();
        BringBackInterface();
        Objects.First<QuestDialogueHandler>()?.PlayQuestDialogueAfterScene();
    }

    static void BringBackInterface()
    {
        if (TutorialManager.Instance is not { tutorialIsRunning: true }) Objects.First<TutorialUIDisabler>()?.EnableAllUIElements();
    }

    void StopListening() => Unhear(PlayerScreen.Instance?.OnViewChanged, TalkInFollowView);
}
