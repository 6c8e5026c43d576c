namespace PexloGames;

/// <summary>A dinosaur roars at the player, a talk follows, and then it attacks.</summary>
public sealed class PlayAttackCutsceneActivation : InSceneActivation
{
    const float secondsToLookAround = 2, facingDegrees = 10, mostSecondsToTurn = 2, secondsToMount = 30, secondsBetweenLooks = 0.1f, headStart = 3;

    /// <summary>The film begins when the player is nearer than this. When he returns to the area he arrives far away.</summary>
    public float reach = 50;

    DialogueManager? talk;
    Routine? attack;
    DinoAI[] foes = [];

    Dino? angryDino { get => field.Alive(); set; }

    public override bool LeadsToTalk => true;

    static ProgressQuestController Story => OversightModel.Instance.StoryQuestController;

    /// <summary>Once the talk was heard, the attack does not repeat.</summary>
    public override void Activate(SceneReference sceneRef)
    {
        if (attack is not { HasEnded: false } && QuestDialogueHandler.IsTalkAhead) attack = Start(Attack());
    }

    IEnumerator<Wait> Attack()
    {
        var objective = Story.GetCurrentQuestObjective();
        SpottedSequence.Outcome? outcome = null;
        double begins = Time.RealSinceStart + secondsToLookAround;
        do
        {
            while (!HoldBack(objective) || Time.RealSinceStart < begins || !IsNear(angryDino))
            {
                if (Story.GetCurrentQuestObjective() != objective) yield break;
                yield return Wait.RealSeconds(secondsBetweenLooks);
            }
            yield return Wait.Until(Start(SpottedSequence.Play(angryDino!, Game.LocalRider!, End, HideForFilm, facingDegrees, mostSecondsToTurn)));
            if (outcome == SpottedSequence.Outcome.PlayerFell) yield return Wait.Until(static () => GameManager.Instance is not { IsPlayerBeaten: true });
        } while (outcome != SpottedSequence.Outcome.Shown);
        Talk();

        static void HideForFilm() => Objects.First<TutorialUIDisabler>()?.DisableUIElements();

        void End(SpottedSequence.Outcome how)
        {
            outcome = how;
            if (TutorialManager.Instance is not { tutorialIsRunning: true }) Objects.First<TutorialUIDisabler>()?.EnableAllUIElements();
        }
    }

    /// <summary>
    /// Keeps all of them from fighting before all is said, and chooses the first one that stands. It may be another one each time: some may have
    /// fallen, or all have come anew. Returns false if there is none.
    /// </summary>
    bool HoldBack(QuestObjective? objective)
    {
        if (objective is null || Story.QuestObjectiveSpawner is not { } spawner || spawner.CountObjects(objective) == 0) return false;

        Dino[] hunters = [.. spawner.GetGameObjectsForQuest(objective).Select(static foe => foe.Get<Dino>()).OfType<Dino>()];
        foes = [.. hunters.Select(static hunter => hunter.AI).OfType<DinoAI>()];
        foreach (var foe in foes) foe.CanAttack = false;
        angryDino = Array.Find(hunters, SpottedSequence.CanAct);
        return angryDino is not null;
    }

    bool IsNear(Dino? hunter) => hunter is not null && Game.LocalRider is { } rider && Vector3.Distance(hunter.Object.Position, rider.Object.Position) < reach;

    void Talk()
    {
        if (Objects.First<QuestDialogueHandler>() is not { } handler) return;

        talk = handler.dialogueManager;
        Hear(talk.OnConversationFinished, LetAttack);
        handler.PlayQuestDialogueAfterScene();
    }

    void LetAttack(object? sender, ConversationArgs args)
    {
        if (QuestDialogueHandler.IsTalkAhead) return; // somebody else spoke

        Unhear(talk.Alive()?.OnConversationFinished, LetAttack);
        Start(BeginFight());
    }

    /// <summary>Whoever is on foot would fall by the first blow, so he has time to call his dinosaur and get into the saddle.</summary>
    IEnumerator<Wait> BeginFight()
    {
        string? told = null;
        for (double end = Time.SinceStart + secondsToMount; OwnMount.HasAny && Game.LocalRider is { MountedDino: null } walker && Time.SinceStart < end;)
        {
            bool isOnTheWay = walker.isInTransition || walker.followingDino is not null && !OwnMount.CanMount;
            if (!isOnTheWay && OwnMount.WayToSaddle is var words && words != told) Tell.Player(told = words);
            yield return Wait.NextFrame;
        }

        foreach (var foe in foes) foe.Alive()?.CanAttack = true;
        if (!SpottedSequence.CanAct(angryDino) || angryDino?.AI is not { } mind || Game.LocalRider is not { } rider) yield break;

        if (IsTooFar())
        {
            mind.StartMovingToPoint(rider.Object.Position);
            yield return Wait.Until(() => !SpottedSequence.CanAct(angryDino) || mind.aiState != DinoAIState.MovingToPoint || !IsTooFar());
        }
        if (SpottedSequence.CanAct(angryDino) && rider.IsAlive && mind.aiState != DinoAIState.Attacking) mind.StartAttacking(rider, showCutscene: false);

        // It would give up the chase at once. He may also ride on while it roars.
        bool IsTooFar() => rider.IsAlive && Vector3.Distance(mind.Object.Position, rider.Object.Position) > mind.battleEntity.chaseDistance - headStart;
    }
}
