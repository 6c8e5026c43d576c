namespace PexloGames;

/// <summary>A dinosaur roars at the player, a talk follows, and then it attacks.</summary>
public sealed class PlayAttackCutsceneActivation : InSceneActivation
{
    const float secondsToLookAround = 3, facingDegrees = 10, mostSecondsToTurn = 2;

    /// <summary>The film begins when the player is nearer than this. When he returns to the area he arrives far away.</summary>
    public float reach = 50;

    CutsceneSequenceManager? sequences;
    DialogueManager? talk;
    Routine? attack;
    DinoAI[] foes = [];

    Dino? angryDino { get => field.Alive(); set; }

    public override bool LeadsToTalk => true;

    /// <summary>Once the talk was heard, the attack does not repeat.</summary>
    public override void Activate(SceneReference sceneRef)
    {
        if (attack is not { HasEnded: false } && QuestDialogueHandler.IsTalkAhead) attack = Start(Attack());
    }

    protected override void OnDestroyed()
    {
        sequences.Alive()?.OnSequenceFinished -= Talk;
        talk.Alive()?.OnConversationFinished -= LetAttack;
    }

    IEnumerator<Wait> Attack()
    {
        yield return Wait.RealSeconds(secondsToLookAround);

        var story = OversightModel.Instance.StoryQuestController;
        if (story.GetCurrentQuestObjective() is not { } objective || story.QuestObjectiveSpawner?.GetGameObjectsForQuest(objective) is not [var target, ..])
            yield break;
        if (target.Get<Dino>() is not { } dino || Game.LocalRider is not { } rider) yield break;

        yield return Wait.Until(() => !dino.IsAlive || Vector3.Distance(target.Position, rider.Object.Position) < reach);
        yield return Wait.Until(Start(SpottedSequence.FaceThenPerform(dino, rider, facingDegrees, mostSecondsToTurn)));
        if (!dino.IsAlive) yield break;

        Objects.First<TutorialUIDisabler>()?.DisableUIElements();
        angryDino = dino;
        foes = [.. story.QuestObjectiveSpawner.GetGameObjectsForQuest(objective).Select(static foe => foe.Get<DinoAI>()).OfType<DinoAI>()];
        foreach (var foe in foes) foe.CanAttack = false; // or the fight would begin before anybody has said a word
        sequences = GameManager.Instance!.cutsceneSequenceManager;
        sequences.OnSequenceFinished += Talk;
    }

    void Talk()
    {
        sequences.Alive()?.OnSequenceFinished -= Talk;
        if (TutorialManager.Instance is not { tutorialIsRunning: true }) Objects.First<TutorialUIDisabler>()?.EnableAllUIElements();
        if (Objects.First<QuestDialogueHandler>() is not { } handler) return;

        talk = handler.dialogueManager;
        talk.OnConversationFinished += LetAttack;
        handler.PlayQuestDialogueAfterScene();
    }

    void LetAttack(object? sender, ConversationArgs args)
    {
        if (QuestDialogueHandler.IsTalkAhead) return; // somebody else spoke

        talk.Alive()?.OnConversationFinished -= LetAttack;
        foreach (var foe in foes) foe.Alive()?.CanAttack = true;
        if (angryDino?.AI is { } mind && Game.LocalRider is { } rider) mind.StartAttacking(rider, showCutscene: false);
    }
}
