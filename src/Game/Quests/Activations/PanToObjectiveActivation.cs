namespace PexloGames;

/// <summary>Turns the camera to what the player shall look for, before somebody tells him about it.</summary>
public sealed class PanToObjectiveActivation : QuestActivation
{
    /// <summary>Its first objective is shown. Without it, that of the present group.</summary>
    public QuestData? questData;
    public bool performOncePerSession = true;

    bool performedThisSession;
    Routine? aboutToShow;
    CutsceneSequenceManager? listenedTo;

    public override void StopActivation()
    {
        GameCamera.Instance.Alive()?.Stop(aboutToShow);
        listenedTo.Alive()?.OnSequenceFinished -= TalkAfterSequence;
        listenedTo = null;
    }

    protected override void ActivateImpl()
    {
        if (performOncePerSession && performedThisSession)
        {
            Talk();
            return;
        }
        performedThisSession = true;
        aboutToShow = GameCamera.Instance.After(Wait.NextFrame, Show); // by then its things stand in the world
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        performedThisSession = false;
    }

    protected override void OnUnloaded() => StopActivation();

    void Show()
    {
        var story = OversightModel.Instance.StoryQuestController;
        if ((questData?.QuestObjectives[0] ?? story.GetCurrentQuestObjective()) is not { } objective
            || story.QuestObjectiveSpawner?.GetGameObjectsForQuest(objective) is not [var target, ..] || Game.LocalRider is not { } rider)
        {
            Talk();
            return;
        }
        listenedTo = GameManager.Instance!.cutsceneSequenceManager;
        listenedTo.PerformLookAtSequence(target, rider);
        listenedTo.OnSequenceFinished += TalkAfterSequence;
    }

    void TalkAfterSequence()
    {
        StopActivation();
        Talk();
    }

    static void Talk() => Objects.First<QuestDialogueHandler>()?.PlayQuestDialogueAfterScene();
}
