namespace PexloGames;

/// <summary>Restarts the quest when the player is seen or defeated, and puts him back to its beginning.</summary>
public sealed partial class QuestResetActivation : InSceneActivation
{
    public enum ResetCondition { SPOTTED, KILLED }

    public ResetCondition resetCondition;

    /// <summary>If it is null, the player continues where he is.</summary>
    public SceneObject? positionToMoveTo;
    public CustomPatrolSection? patrolSectionToReset;

    ProgressQuestController? progressQuestController { get => field.Alive(); set; }
    Rider? watchedRider { get => field.Alive(); set; }
    QuestData? failedGroup;

    QuestData? PresentGroup => progressQuestController?.QuestsModel?.GetCurrentQuestGroup();

    /// <summary>Raised at the end of its film.</summary>
    static Signal? Defeat => GameManager.Instance?.cutsceneSequenceManager.OnSequenceFinished;

    public override void Activate(SceneReference sceneRef)
    {
        StopWatching();
        bool isFirst = !StoryBoardState.PlayerMovedToPosition;
        StoryBoardState.PlayerMovedToPosition = true;
        // Only behind the loading screen: later the player may be riding, and moving him would separate him from his dinosaur.
        if (isFirst && LoadingScreenController.Instance is { IsShowing: true }) MovePlayerBackToStartPos();
        progressQuestController = OversightModel.Instance.StoryQuestController;
        watchedRider = Game.LocalRider;
        Watch();
    }

    void Watch()
    {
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

    void OnQuestCompleted(object? sender, QuestEventArgs args) => StopWatching();

    void SpottedResetToQuestStart(DinoAI dinoAI, Rider rider)
    {
        if (dinoAI.Object.Get<Dino>() is not { QuestForDino: { } quest } dino || quest != progressQuestController?.GetCurrentQuestObjective()) return;
        if (PlayerScreen.IsShowingView(ViewNames.Capture) || GameManager.Instance is { IsPlayerBeaten: true } || Game.LocalRider is not { } player) return;

        Fail();
        Start(SpottedSequence.Play(dino, player, outcome => EndSighting(outcome, dino)));
    }

    void EndSighting(SpottedSequence.Outcome outcome, Dino watcher)
    {
        if (watcher.Alive() is { IsCaptured: true }) // he was quick enough, and has not failed
        {
            if (PresentGroup == failedGroup) Watch();
            failedGroup = null;
        }
        else if (outcome == SpottedSequence.Outcome.PlayerFell) Hear(Defeat, ResetQuest); // he may wake up in another area
        else if (outcome != SpottedSequence.Outcome.AreaLeft) ResetQuest();
    }

    void KilledResetToQuestStart(Rider killed) => ResetAfterRespawn();
    void KilledResetToQuestStart(Dino killed) => ResetAfterRespawn();

    void ResetAfterRespawn()
    {
        Fail();
        Hear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, ResetQuest);
    }

    void ResetQuest()
    {
        Unhear(Defeat, ResetQuest);
        Unhear(PlayerSpawner.instance?.OnPlayerSentToSpawnPoint, ResetQuest);
        var failed = failedGroup;
        failedGroup = null;
        if (failed is null || PresentGroup != failed) return; // it has begun again already, or was finished after all

        DismissSneakers(); // first, or he leaves the fight while they are after him, and its music goes on
        patrolSectionToReset.Alive()?.DestroyDinoForSection();
        if (resetCondition == ResetCondition.KILLED) MovePlayerBackToStartPos();
        else if (GameManager.Instance is not { IsPlayerBeaten: true }) // or he stays where he wakes up
        {
            MovePlayerBackToStartPos();
            RemindToSneak();
        }
        if (progressQuestController is not { } story) return;

        foreach (var activation in failed.repeatableQuestActivations) activation.ResetActivation();
        story.ResetCurrentQuests();
    }

    void RemindToSneak()
    {
        if (Game.LocalRider is not { } rider || progressQuestController?.GetCurrentQuestObjective() is not { } quest) return;

        rider.StartSneakButtonPrompt(IsStillAhead);
        Tell.News(
            rider.MountedDino is null ? "It's seen you! Press {Sneak} to sneak, and come from behind" : "Get off with {Mount} before it sees you, and sneak with {Sneak}",
            () => IsAlive && IsStillAhead() && rider.Alive() is { joyPawn.JoyMovementStyle: not MovementStyle.SNEAKING });

        bool IsStillAhead() => progressQuestController?.GetCurrentQuestObjective() == quest;
    }

    partial void DismissSneakers();
}
