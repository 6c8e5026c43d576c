namespace PexloGames;

/// <summary>Objective: defeat dinosaurs.</summary>
public sealed partial class BattleQuest : QuestObjective
{
    const int levelsAboveRank = 5;
    const float secondsFallen = 4, secondsToRoll = 0.8f, secondsPerLook = 1, secondsToPrepare = 7;
    const string fallenKey = "QuestFoesFallen";

    /// <summary>Those whose places are nearer to each other than this fight together.</summary>
    const float packDistance = 25;

    /// <summary>Nearer than they would give up a chase.</summary>
    const float strikesFrom = 24;

    /// <summary>So far they walk about while they wait, or one of them would be too far away to help.</summary>
    const float packWanders = 4;

    /// <summary>Who has come so much nearer to the fight than his mount does not only pick a herb beside it.</summary>
    const float walksOn = 15;

    /// <summary>Nearer than this a film of his enemies may begin, after which he is told what to do.</summary>
    const float nearFilm = 60;

    /// <summary>True if dinosaurs are created for this objective. Otherwise any wild one of the species counts.</summary>
    public bool SpawnIn;
    public Species DinoSpecies;

    public List<BattleQuestDinoData> dinoSpawnDataList = [];

    /// <summary>Somebody has just asked the player to try one of these, so nobody tells him on his way that it is too weak.</summary>
    public Species[] triedOut = [];

    /// <summary>All of them come for whoever rides so near to one of their places, wherever they look. At 0 they wait until they notice him.</summary>
    public float comesFrom;

    /// <summary>True while the arrows lead the player to a mount.</summary>
    bool subscribedToEvents;

    /// <summary>True if the player was told that he needs a mount to fight.</summary>
    public bool IsTold { get; private set; }

    QuestController? waitingController { get => field.Alive(); set; }

    public override bool GoToActionDrawsPath => !SpawnIn || dinoSpawnDataList[0].spawnPosition.IsIn(Scenes.Active);

    /// <summary>Whoever has a fight ahead may just have lost it, and should think of what he was told.</summary>
    public override bool NeedsAttention => true;

    public override SceneTransformExposedRef? Place => dinoSpawnDataList.FirstOrDefault()?.spawnPosition;

    public override string? Advice =>
        Game.LocalRider is not { MountedDino: null } walker ? null : FindMount(walker) is not null ? GetOn : OwnMount.HasAny ? null : OwnMount.NoneToRide;

    static string GetOn => OwnMount.Place switch
    {
        MountIs.Here or MountIs.Outside => "Nobody fights on foot. Get on your dinosaur with {Mount}",
        MountIs.AtHome => "Nobody fights on foot. Press {Mount} twice to ride your dinosaur",
        _ => OwnMount.WayToSaddle,
    };

    /// <summary>True if he has got off on his way and walks on to the fight, so that the way has to lead him to his mount first.</summary>
    public bool IsWalkedTo(SceneObject goal) =>
        !subscribedToEvents && goal.Get<CraftingResource>() is null
        && Game.LocalRider is { IsOnFoot: true, followingDino: null, lastMountedDino: { Dead: false } mount } walker
        && Vector3.Distance(mount.Object.Position, goal.Position) - Vector3.Distance(walker.Object.Position, goal.Position) > walksOn;

    /// <summary>Leads him back to his mount, and tells him why.</summary>
    public void LeadBack(QuestController questController, SceneObject fromGoal)
    {
        GoTo(questController);
        if (IsTold || !IsToBeTold() || Vector3.Distance(Game.LocalRider!.Object.Position, fromGoal.Position) < nearFilm) return;

        IsTold = true;
        Tell.News(GetOn, IsToBeTold);
    }

    public override void GoTo(QuestController questController)
    {
        bool needsAnother = questController.Rider is { MountedDino: null } && OwnMount.NeedsAnother;
        if (!needsAnother && questController.Rider is { MountedDino: null } rider && FindMount(rider) is { } mount)
        {
            questController.drawNavPath.Alive()?.DrawPath(mount.Object);
            TellToGetOn(questController);
            GoOnWhenMounted(questController);
        }
        else if (needsAnother)
        {
            questController.LeadToOneToTame();
            GoOnWhenMounted(questController);
        }
        else if (SpawnIn && PlaceElsewhere is { } elsewhere) QuestPlaces.LeadToGate(questController, elsewhere);
        else questController.StartPointToClosestCoroutine(FindEnemies(questController.QuestObjectiveSpawner));
    }

    public override void SpawnQuestObjectives(Scene scene, QuestObjectiveSpawner spawner, QuestController controller)
    {
        if (!SpawnIn) return;

        List<Dino> pack = [];
        var places = dinoSpawnDataList.Select(data => data.spawnPosition.FindIn(scene)?.Position).OfType<Vector3>().ToArray();
        foreach (var (number, data) in Standing.Take(MAX_NUM_OF_SPAWNED_DINOS_PER_QUEST))
        {
            if (SpawnDino(data, scene, spawner) is not { } dino) continue;

            dino.IsBattleQuestDino = true;
            Hear(dino.OnDeath, _ => NoteFallen(number));
            Hear(dino.OnDeath, controller.DinoDefeated);
            Hear(dino.OnDeath, FoodRewarder.Instance.RewardFood);
            Hear(dino.OnDeath, SendAway);
            dino.saddleNodeNPC.Alive()?.GetBelow<NPC>()?.getsUp = true;
            pack.Add(dino);
            if (dinoSpawnDataList.Count > 1) dino.AI?.WanderRadius = packWanders;
            Hear(dino.AI?.StateChanged, state =>
            {
                if (state == DinoAIState.Attacking) dino.After(Wait.NextFrame, () => CallPack(dino, pack));
            });
            if (comesFrom > 0) dino.Start(ComeForRider(dino, pack, places));
        }
    }

    /// <summary>
    /// Those who have not fallen yet, with their numbers: whoever has beaten the strongest shall not meet him again. If that is not known, because an
    /// earlier version has only counted them, the first ones.
    /// </summary>
    public IEnumerable<(int Number, BattleQuestDinoData Data)> Standing
    {
        get
        {
            int fallen = Fallen;
            return fallen == 0 ? dinoSpawnDataList.Index().Take(dinoSpawnDataList.Count - Progress) : dinoSpawnDataList.Index().Where(foe => (fallen & 1 << foe.Index) == 0);
        }
    }

    /// <summary>A bit for each one who has fallen. What an earlier objective has left does not match the progress.</summary>
    int Fallen => Preferences.Plain.GetInt(fallenKey + Index) is var saved && BitOperations.PopCount((uint)saved) == Progress ? saved : 0;

    /// <summary>Called before his fall counts.</summary>
    void NoteFallen(int number) => Preferences.Plain.SetInt(fallenKey + Index, Fallen | 1 << number);

    /// <summary>
    /// Not before the player has heard what the fight is for, and has had time to heal his dinosaur. Until then they do not even see him, or who is
    /// beside their place already would be struck at once. Nor can he strike them: his blows are still meant for the last fight.
    /// </summary>
    IEnumerator<Wait> ComeForRider(Dino dino, List<Dino> pack, Vector3[] places)
    {
        while (!dino.Dead)
        {
            dino.AI?.IsUnannounced = QuestDialogueHandler.IsTalkAhead;
            if ((QuestDialogueHandler.IsTalkAhead || DialogueManager.Instance is { IsRunning: true }) && dino.AI is { } waiting)
                waiting.IsCuriousFrom = Math.Max(waiting.IsCuriousFrom, Time.SinceStart + secondsToPrepare);
            yield return Wait.Seconds(secondsPerLook);
            if (Game.LocalRider is not { MountedDino: not null } rider) continue;
            if (dino.AI is not { Enabled: true, IsCurious: true, aiState: DinoAIState.Patrolling or DinoAIState.Eating or DinoAIState.MovingToPoint } mind) continue;
            if (!mind.BasicCanTargetRider(rider)) continue;

            var place = rider.Object.Position;
            bool isFought = pack.Any(static other => other is { Dead: false, AI.aiState: DinoAIState.Attacking }); // then he is pushed about
            if (!isFought && !places.Any(theirs => Vector3.Distance(theirs, place) <= comesFrom)) continue;
            if (Vector3.Distance(dino.Object.Position, place) < strikesFrom) mind.StartAttacking(rider, showCutscene: !isFought);
            else if (mind.aiState != DinoAIState.MovingToPoint) mind.StartMovingToPoint(place);
        }
    }

    /// <summary>
    /// Otherwise they would wait until he has beaten the first, and then the next. Whoever is on his way to the player comes anyway, and whoever is
    /// too far away would give up at once, and let him go for a while.
    /// </summary>
    void CallPack(Dino caller, List<Dino> pack)
    {
        foreach (var other in pack)
            if (other != caller && other.IsAlive && other.AI is { Enabled: true, aiState: not DinoAIState.Attacking } mind
                && !(comesFrom > 0 && (mind.aiState == DinoAIState.MovingToPoint || IsOutOfReach(mind)))
                && Vector3.Distance(mind.spawnPos, caller.AI!.spawnPos) < packDistance) mind.FightBack();
    }

    static bool IsOutOfReach(DinoAI mind) =>
        Game.LocalRider is { } rider && Vector3.Distance(mind.Object.Position, rider.Object.Position) >= mind.battleEntity.chaseDistance;

    /// <summary>When enough of a species are defeated, the others run away, so that the player is free for what comes next.</summary>
    public override void OnDone(QuestController controller)
    {
        if (SpawnIn) return;

        foreach (var other in controller.WildDinos(DinoSpecies)) other.Get<DinoAI>()?.LoseHeart();
    }

    /// <summary>Who was only to be chased away gets up after a while and leaves.</summary>
    public static void SendAway(Dino beaten)
    {
        if (beaten.Object.Get<SinkAndDestroy>() is { } grave) Objects.Destroy(grave);
        beaten.After(Wait.Seconds(secondsFallen), () =>
        {
            beaten.animator.ResetTrigger(AnimationManager.HIT); // the last blow came too late for it
            beaten.animator.SetBool(AnimationManager.DEAD, false);
            beaten.animator.CrossFade("Stand Up", secondsToRoll);
            beaten.Object.Add<Departure>();
        });
    }

    Dino? SpawnDino(BattleQuestDinoData data, Scene scene, QuestObjectiveSpawner spawner)
    {
        int level = data.useSpecificLevel ? data.dinoLevel
            : Math.Clamp(OversightModel.Instance.PlayerXpBank.PlayerLevel + levelsAboveRank, DifficultyCurves.MIN_DINO_LEVEL, DifficultyCurves.MAX_DINO_LEVEL);
        if (!data.spawnPosition.IsSet)
            return spawner.AreaIsLoaded(data.AreasToSpawnIn, out var area)
                ? spawner.SpawnDinoForQuest(this, area!, data.DinoBreed, level, data.EvolutionLevel) : null;
        if (data.spawnPosition.FindIn(scene) is not { } place) return null;

        if (data.useSpecificLevel && data.dinoLevel < DifficultyCurves.MIN_DINO_LEVEL || data.dinoLevel > DifficultyCurves.MAX_DINO_LEVEL)
            Debug.LogError($"WARNING: Quest {AssetName} has invalid dino level for dino {data.DinoBreed.AssetName}. Level assigned is {data.dinoLevel}");
        return data switch
        {
            { MountedDino: true, OnlyLook: { } look } =>
                spawner.SpawnMountedDinoForQuest(this, place, data.DinoBreed, level, data.EvolutionLevel, look),
            { MountedDino: true, characterAppearanceProfile: { } looks } =>
                spawner.SpawnMountedDinoForQuest(this, place, data.DinoBreed, level, data.EvolutionLevel, looks),
            _ => spawner.SpawnDinoForQuest(this, place, data.DinoBreed, level, data.EvolutionLevel),
        };
    }

    /// <summary>A dinosaur that the player can fight with, or null.</summary>
    static Dino? FindMount(Rider rider) =>
        rider.lastMountedDino ?? (HabitatManager.Instance.NextOut is { } next ? HabitatManager.Instance.GetDinoFromHabitat(next.FacilityEntityID) : null);

    IReadOnlyList<SceneObject> FindEnemies(QuestObjectiveSpawner? spawner)
    {
        if (spawner is null) return [];
        if (!SpawnIn) return spawner.GetDinosMatchingSpecies(DinoSpecies, includeNPCRidden: true, -1, returnLowerEvoIfNotFound: false);

        var first = dinoSpawnDataList[0];
        return first.spawnPosition.IsHere(first.AreasToSpawnIn) ? spawner.GetGameObjectsForQuest(this) : [];
    }

    void TellToGetOn(QuestController questController)
    {
        if (IsTold || !IsToBeTold() || AreHeldBack(questController)) return;

        IsTold = true;
        // Somebody may still be speaking, or is about to say what the fight is for.
        questController.SayInTurn(Importance.News, static () => PlayerScreen.IsPlayerFree && !QuestDialogueHandler.IsTalkAhead,
            static () => Tell.Player(GetOn), () => IsTold && IsToBeTold() && !AreHeldBack(questController));
    }

    /// <summary>True if its enemies wait for a talk. After it, <see cref="PlayAttackCutsceneActivation"/> tells him how to get into the saddle.</summary>
    bool AreHeldBack(QuestController questController) => questController.QuestObjectiveSpawner is { } spawner && spawner.CountObjects(this) > 0
        && spawner.GetGameObjectsForQuest(this).Any(static foe => foe.Get<DinoAI>() is { CanAttack: false });

    void GoOnWhenMounted(QuestController questController)
    {
        if (subscribedToEvents) return;

        subscribedToEvents = true;
        waitingController = questController;
        questController.Rider!.OnMountedDinoChanged.Add(OnMounted);
        EnvironmentSceneChanger.OnLoadingNewScene.Add(StopWaiting);
    }

    /// <summary>A lesson says it in its own words.</summary>
    static bool IsToBeTold() => Game.LocalRider is { MountedDino: null } && TutorialManager.Instance is not { tutorialIsRunning: true };

    void OnMounted()
    {
        var controller = waitingController;
        StopWaiting();
        if (!Complete && NetworkRoomInfo.IsStoryRoom && controller.Alive() is { } there) (there.Chosen ?? this).GoTo(there);
    }

    void StopWaiting()
    {
        IsTold = false;
        if (!subscribedToEvents) return;

        waitingController?.Rider?.OnMountedDinoChanged.Remove(OnMounted);
        EnvironmentSceneChanger.OnLoadingNewScene.Remove(StopWaiting);
        subscribedToEvents = false;
        waitingController = null;
    }
}
