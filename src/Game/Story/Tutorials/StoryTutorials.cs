namespace PexloGames;

/// <summary>
/// Starts the tutorial for an objective when the story first asks for it, and ends it when the objective is done. An interrupted
/// tutorial begins again. Those that need nothing of the base also run elsewhere, for whoever travels early.
/// </summary>
public sealed class StoryTutorials : Component
{
    const float distanceToRide = 60, mostInAFrame = 2, leastInAFrame = 0.005f, secondsOfRest = 5;

    public ProgressQuestController progressQuestController = null!;

    /// <summary>The tutorial for each objective. The key is an objective's name or its type; a type stands for the first objective of that type.</summary>
    public OrderedDictionary<string, RunTutorialActivation> lessons = [];

    /// <summary>Names of objectives whose tutorial can be skipped. Most are only for riders. They end when the player has ridden far enough, and come back once when he rests.</summary>
    public string[] offers = [];

    /// <summary>Those of the offers that are also for players on foot.</summary>
    public string[] offersOnFoot = [];

    /// <summary>Those of the offers that name a dinosaur to ride. They are over once he rides one of that species.</summary>
    public Dictionary<string, Species> offersOfMounts = [];

    /// <summary>Those of the offers that are about spending points. They are over when his dinosaur has none left.</summary>
    public string[] offersToLearn = [];

    QuestObjective? taught, passedOver, offeredAgain;
    bool wasRiding, hasRiddenOn;
    float ridden, rested;
    Vector3 lastPlace;

    ProgressQuestModel? Story => progressQuestController.Alive()?.QuestsModel;

    protected override void OnCreated()
    {
        Hear(progressQuestController.Alive()?.OnInitialised, Begin);
        Hear(SceneLoader.OnBeginLoadScreen, OnLeaving);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, OnArrived);
    }

    bool IsOffer(QuestObjective quest) => offers.Contains(quest.AssetName);

    /// <summary>
    /// False for an offer that the player has passed over or has done by himself, that needs him in the saddle or a dinosaur that he has sold, or
    /// whose turn has not come: on the way to an earlier task he would pass it over unread.
    /// </summary>
    bool IsFor(QuestObjective quest, bool isRiding) =>
        !IsOffer(quest) || quest != passedOver && quest == Story?.PresentQuest && (isRiding || offersOnFoot.Contains(quest.AssetName)) && !HasDone(quest.AssetName)
            && HasMountFor(quest.AssetName);

    /// <summary>What is to be fought, healed, tamed or found may be in another area. What is only offered is about the base.</summary>
    bool CanBeDoneHere(QuestObjective quest) => Game.IsPlayerAtHome || quest.PlaceElsewhere is null && !IsOffer(quest);

    /// <summary>What is saddled and outside needs only to be mounted.</summary>
    bool HasDone(string offer) =>
        offersOfMounts.TryGetValue(offer, out var wanted)
            && Game.CurrentOutOfHabitatDino.Alive() is { dinoBlueprint: PlayerDino { IsSaddled: true } } own && own.species == wanted
        || offersToLearn.Contains(offer) && Game.LocalRider?.MountedDino is { battleEntity.AbilityPoints: <= 0 };

    bool HasMountFor(string offer) => !offersOfMounts.TryGetValue(offer, out var wanted) || HabitatManager.Instance.HasOrExpects(wanted);

    static bool IsRiding => Game.LocalRider is { MountedDino: not null };

    /// <summary>If the player closes the page that a tutorial runs on, the tutorial leads him there again, unless it was only an offer.</summary>
    protected override void Tick()
    {
        FollowRide();
        if (TutorialManager.Instance is not
            {
                currentTutorial: InSceneTutorial,
                PreviouslyActiveTutorial: TutorialScriptable { tutorialStepScriptables: [GoToViewStep, ..] }
            })
            return;

        if (taught is null || !PlayerScreen.IsWorldInSight) return;

        if (IsOffer(taught)) PassOver(hasRiddenOn: false);
        else TeachNext();
    }

    protected override void OnDestroyed()
    {
        if (!App.IsQuitting) EndLesson();
    }

    void Begin()
    {
        Unhear(progressQuestController.OnInitialised, Begin);
        Hear(Story!.OnNewQuests, OnNewQuests);
        Hear(Story.OnQuestCompleted, OnQuestCompleted);
        TeachNext();
    }

    void OnLeaving(SceneReference scene) => EndLesson();
    void OnArrived(SceneReference scene) => TeachNext();
    void OnNewQuests(object? sender, EventArgs args) => TeachNext();

    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        if (taught is null || args.quest == taught) TeachNext();
    }

    void FollowRide()
    {
        bool isRiding = IsRiding;
        if (isRiding && !wasRiding && taught is null) TeachNext();
        else if (taught is { } lesson && !IsFor(lesson, isRiding)) EndLesson();
        wasRiding = isRiding;
        if (Game.LocalRider is not { } rider) return;

        float way = MathF.Min(Vector3.Distance(rider.Object.Position, lastPlace), mostInAFrame);
        lastPlace = rider.Object.Position;
        if (!PlayerScreen.IsWorldInSight) return;

        rested = way < leastInAFrame && !rider.IsFighting ? rested + Time.Delta : 0;
        if (taught is null) OfferAgain();
        else if (isRiding && IsOffer(taught) && TutorialManager.Instance is { tutorialIsRunning: true } && (ridden += way) >= distanceToRide) PassOver(hasRiddenOn: true);
    }

    /// <summary>Whoever rides on at once has hardly read it. When he rests, he has time. If he rides on again, he does not want it.</summary>
    void OfferAgain()
    {
        if (!hasRiddenOn || rested < secondsOfRest || passedOver == offeredAgain) return;

        offeredAgain = passedOver;
        passedOver = null;
        hasRiddenOn = false;
        TeachNext();
    }

    void PassOver(bool hasRiddenOn)
    {
        passedOver = taught;
        this.hasRiddenOn = hasRiddenOn;
        EndLesson();
    }

    /// <summary>Begins the lesson for the present objective, also if it was interrupted.</summary>
    internal void TeachNext()
    {
        EndLesson();
        if (!NetworkRoomInfo.IsStoryRoom) return;

        taught = Story?.GetCurrentUncompletedQuests().FirstOrDefault(quest =>
            LessonFor(quest) is not null && !Story.IsDone(quest) && CanBeDoneHere(quest) && IsFor(quest, IsRiding));
        if (taught is not { } quest || LessonFor(quest) is not { } lesson) return;

        lesson.ResetActivation();
        lesson.Activate();
    }

    /// <summary>Ends the tutorial and enables the interface again. That is necessary even if the tutorial has finished by itself.</summary>
    void EndLesson()
    {
        if (taught is not { } quest || LessonFor(quest) is not { } lesson) return;

        taught = null;
        ridden = 0;
        lesson.StopActivation();
        TutorialManager.Instance?.EndTutorial(true, true);
    }

    RunTutorialActivation? LessonFor(QuestObjective quest) =>
        lessons.GetValueOrDefault(quest.AssetName) ?? (IsFirstOfItsKind(quest) ? lessons.GetValueOrDefault(quest.GetType().Name) : null);

    bool IsFirstOfItsKind(QuestObjective quest) => progressQuestController.questListsForEachLevel.questListForEachLevel
        .SelectMany(static rank => rank.levelQuests).SelectMany(static group => group.questObjectives)
            .FirstOrDefault(other => other.GetType() == quest.GetType()) == quest;
}
