namespace PexloGames;

/// <summary>Restarts the quest when the player is seen or defeated, and puts him back to its beginning.</summary>
public sealed class QuestResetActivation : InSceneActivation
{
    public enum ResetCondition { SPOTTED, KILLED }

    const float facingDegrees = 1, mostSecondsToTurn = 5;

    public ResetCondition resetCondition;

    /// <summary>If it is null, the player continues where he is.</summary>
    public SceneObject? positionToMoveTo;
    public SneakSection? sneakSectionToReset;
    public CustomPatrolSection? patrolSectionToReset;

    ProgressQuestController? progressQuestController { get => field.Alive(); set; }
    Rider? watchedRider { get => field.Alive(); set; }
    QuestData? failedGroup;
    Routine? sighting;

    QuestData? PresentGroup => progressQuestController?.QuestsModel?.GetCurrentQuestGroup();

    static CutsceneSequenceManager? Scenes => GameManager.Instance?.cutsceneSequenceManager.Alive();

    public override void Activate(SceneReference sceneRef)
    {
        StopWatching();
        bool isFirst = !StoryBoardState.PlayerMovedToPosition;
        StoryBoardState.PlayerMovedToPosition = true;
        // Only behind the loading screen: later the player may be riding, and moving him would separate him from his dinosaur.
        if (isFirst && LoadingScreenController.Instance is { IsShowing: true }) MovePlayerBackToStartPos();
        progressQuestController = OversightModel.Instance.StoryQuestController;
        watchedRider = Game.LocalRider;
        Hear(progressQuestController?.QuestsModel?.OnQuestCompleted, OnQuestCompleted);
        if (resetCondition == ResetCondition.SPOTTED) Hear(DinoAI.PlayerSpotted, SpottedResetToQuestStart);
        else
        {
            Hear(watchedRider?.OnPlayerKilled, KilledResetToQuestStart);
            Hear(watchedRider?.OnPlayerDinoKilled, KilledResetToQuestStart);
        }
    }

    public void MovePlayerBackToStartPos()
    {
        if (Game.LocalRider is not { } rider) return;

        if (positionToMoveTo.Alive() is { } start)
        {
            rider.CurrentBattleEntity.SetInCombat(false);
            PlayerSpawner.instance?.MovePlayerBeside(start); // where he got off, his dinosaur may still stand
        }
        rider.joyPawn.JoyMovementStyle = MovementStyle.RUNNING;
        if (PlayerScreen.Instance?.ViewCamera.Alive() is { } eye && JoyPawnCameraController.Instance is { } rig)
            (eye.Object.Position, eye.Object.Rotation) = (rig.Object.Position, rig.Object.Rotation);
    }

    void Fail()
    {
        StopWatching();
        failedGroup = PresentGroup;
    }

    void StopWatching()
    {
        Unhear(progressQuestController?.QuestsModel?.OnQuestCompleted, OnQuestCompleted);
        Unhear(DinoAI.PlayerSpotted, SpottedResetToQuestStart);
        Unhear(watchedRider?.OnPlayerKilled, KilledResetToQuestStart);
        Unhear(watchedRider?.OnPlayerDinoKilled, KilledResetToQuestStart);
    }

    void StopWaiting()
    {
        Unhear(Scenes?.OnSequenceFinished, ResetQuest);
        Unhear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, ResetQuest);
    }

    void OnQuestCompleted(object? sender, QuestEventArgs args) => StopWatching();

    void SpottedResetToQuestStart(DinoAI dinoAI, Rider rider)
    {
        if (dinoAI.Object.Get<Dino>() is not { QuestForDino: { } quest } dino || quest != progressQuestController?.GetCurrentQuestObjective()) return;
        if (PlayerScreen.IsShowingView(ViewNames.Capture)) return;

        Fail();
        Hear(Scenes?.OnSequenceFinished, ResetQuest);
        if (Scenes is { CutscenePlaying: false } && Game.LocalRider is { } player) sighting = Start(FaceThenReset(dino, player));
    }

    void KilledResetToQuestStart(Rider killed) => ResetAfterRespawn();
    void KilledResetToQuestStart(Dino killed) => ResetAfterRespawn();

    void ResetAfterRespawn()
    {
        Fail();
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, ResetQuest);
    }

    IEnumerator<Wait> FaceThenReset(Dino dino, Rider rider)
    {
        var quest = dino.QuestForDino;
        using var turning = SpottedSequence.FaceThenPerform(dino, rider, facingDegrees, mostSecondsToTurn);
        while (turning.MoveNext()) yield return turning.Current;
        Tell.News(
            rider.MountedDino is null ? "It's seen you! Press {Sneak} to sneak, and come from behind" : "Get off with {Mount} before it sees you, and sneak with {Sneak}",
            () => IsAlive && progressQuestController?.GetCurrentQuestObjective() == quest && rider.Alive() is { joyPawn.JoyMovementStyle: not MovementStyle.SNEAKING });
        if (!SpottedSequence.CanAct(dino)) ResetQuest(); // without the dinosaur no film was shown that would end with the reset
    }

    void ResetQuest()
    {
        StopWaiting();
        var failed = failedGroup;
        failedGroup = null;
        if (failed is null || PresentGroup != failed) return; // it has begun again already, or was finished after all

        sneakSectionToReset.Alive()?.DestroyDinosForSection(); // first, or he leaves the fight while they are after him, and its music goes on
        patrolSectionToReset.Alive()?.DestroyDinoForSection();
        if (resetCondition == ResetCondition.KILLED) MovePlayerBackToStartPos();
        else if (GameManager.Instance is { IsPlayerBeaten: true }) Stop(sighting); // who falls while it turns to him is carried home
        else
        {
            MovePlayerBackToStartPos();
            var quest = progressQuestController?.GetCurrentQuestObjective();
            Game.LocalRider?.StartSneakButtonPrompt(() => quest is not null && progressQuestController?.GetCurrentQuestObjective() == quest);
        }
        if (progressQuestController is not { } story) return;

        foreach (var activation in failed.repeatableQuestActivations) activation.ResetActivation();
        story.ResetCurrentQuests();
    }
}
