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
        if (story.GetCurrentQuestObjective() is not { } objective || Game.LocalRider is not { } rider) yield break;

        Dino[] hunters = [.. story.QuestObjectiveSpawner?.GetGameObjectsForQuest(objective).Select(static foe => foe.Get<Dino>()).OfType<Dino>() ?? []];
        foes = [.. hunters.Select(static hunter => hunter.AI).OfType<DinoAI>()];
        foreach (var foe in foes) foe.CanAttack = false; // or the fight would begin before anybody has said a word
        do
        {
            // He may have met them before, so the first one that still stands will do.
            angryDino = Array.Find(hunters, SpottedSequence.CanAct);
            if (angryDino is not { } dino) yield break;

            yield return Wait.Until(() => !SpottedSequence.CanAct(dino) || Vector3.Distance(dino.Object.Position, rider.Object.Position) < reach);
            yield return Wait.Until(Start(SpottedSequence.FaceThenPerform(dino, rider, facingDegrees, mostSecondsToTurn)));
        } while (!SpottedSequence.CanAct(angryDino));

        Objects.First<TutorialUIDisabler>()?.DisableUIElements();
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
