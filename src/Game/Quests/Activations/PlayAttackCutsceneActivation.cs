namespace PexloGames;

/// <summary>An angry dinosaur roars at the player, somebody says what to do, and then it attacks.</summary>
public sealed class PlayAttackCutsceneActivation : InSceneActivation
{
    const float secondsToArrive = 1, secondsToLookAround = 2;

    CutsceneSequenceManager? sequences;
    DialogueManager? talk;

    Dino? angryDino { get => field.Alive(); set; }

    public override void Activate(SceneReference sceneRef) => Start(Attack());

    protected override void OnDestroyed()
    {
        sequences.Alive()?.OnSequenceFinished -= Talk;
        talk.Alive()?.OnConversationFinished -= LetAttack;
    }

    IEnumerator<Wait> Attack()
    {
        yield return Wait.RealSeconds(secondsToArrive);
        Objects.First<TutorialUIDisabler>()?.DisableUIElements();
        yield return Wait.RealSeconds(secondsToLookAround);

        if (OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentQuests() is not [var objective, ..]) yield break;
        if (Objects.First<QuestObjectiveSpawner>()?.GetGameObjectsForQuest(objective) is not [var target, ..]) yield break;
        if (target.Get<Dino>() is not { } dino || Game.LocalRider is not { } rider) yield break;

        angryDino = dino;
        sequences = GameManager.Instance!.cutsceneSequenceManager;
        sequences.PerformSpottedSequence(dino, rider);
        sequences.OnSequenceFinished += Talk;
    }

    void Talk()
    {
        sequences.Alive()?.OnSequenceFinished -= Talk;
        if (Objects.First<QuestDialogueHandler>() is not { } handler) return;

        talk = handler.dialogueManager;
        talk.OnConversationFinished += LetAttack;
        handler.PlayQuestDialogueAfterScene();
    }

    void LetAttack(object? sender, ConversationArgs args)
    {
        talk.Alive()?.OnConversationFinished -= LetAttack;
        if (angryDino?.AI is { } mind && Game.LocalRider is { } rider) mind.StartAttacking(rider, showCutscene: false);
    }
}
