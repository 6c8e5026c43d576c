namespace PexloGames;

/// <summary>Moves the camera to the objective before the talk about it.</summary>
public sealed partial class PanToObjectiveActivation : QuestActivation
{
    /// <summary>The group whose first objective is shown. If it is null, the current group is used.</summary>
    public QuestData? questData;

    bool performedThisSession;
    Routine? aboutToShow;
    CutsceneSequenceManager? listenedTo;

    public override void StopActivation()
    {
        GameCamera.Instance.Alive()?.Stop(aboutToShow);
        Unhear(listenedTo.Alive()?.OnSequenceFinished, TalkAfterSequence);
        listenedTo = null;
    }

    protected override void ActivateImpl()
    {
        ShowAgain();
        if (performedThisSession)
        {
            Talk();
            return;
        }
        performedThisSession = true;
        aboutToShow = GameCamera.Instance.After(Wait.NextFrame, Show); // one frame later, when the objective's things exist
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        performedThisSession = false;
    }

    partial void ShowAgain();

    void Show()
    {
        var story = OversightModel.Instance.StoryQuestController;
        if ((questData?.QuestObjectives[0] ?? story.GetCurrentQuestObjective()) is not { } objective || objective.PlaceElsewhere is not null
            || story.QuestObjectiveSpawner?.GetGameObjectsForQuest(objective) is not [var target, ..] || Game.LocalRider is not { } rider)
        {
            Talk();
            return;
        }
        listenedTo = GameManager.Instance!.cutsceneSequenceManager;
        listenedTo.PerformLookAtSequence(target, rider);
        Hear(listenedTo.OnSequenceFinished, TalkAfterSequence);
    }

    void TalkAfterSequence()
    {
        StopActivation();
        Talk();
    }

    static void Talk() => Objects.First<QuestDialogueHandler>()?.PlayQuestDialogueAfterScene();
}
