namespace PexloGames;

/// <summary>Turns the camera to what the player shall look for, before somebody tells him about it.</summary>
public sealed class PanToObjectiveActivation : QuestActivation
{
    /// <summary>Its first objective is shown.</summary>
    public QuestData questData = null!;
    public bool performOncePerSession = true;

    bool performedThisSession;
    CutsceneSequenceManager? listenedTo;

    public override void StopActivation()
    {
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
        GameCamera.Instance.PerformActionNextFrame(Show);
    }

    protected override void OnLoaded()
    {
        base.OnLoaded();
        performedThisSession = false;
    }

    protected override void OnUnloaded() => StopActivation();

    void Show()
    {
        if (Objects.First<QuestObjectiveSpawner>()?.GetGameObjectsForQuest(questData.QuestObjectives[0]) is not [var target, ..] || Game.LocalRider is not { } rider)
        {
            Talk();
            return;
        }
        StopActivation();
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
