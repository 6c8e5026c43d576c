namespace PexloGames;

/// <summary>Advances the open objectives when something happens in the game, and shows the player the way to them.</summary>
public abstract partial class QuestController : Component
{
    const int usualCorners = 24;

    /// <summary>True for objectives that are new every day. Those of the story are not.</summary>
    public bool DailyQuests;

    /// <summary>The effect on objects that belong to an objective.</summary>
    public Template? questObjectiveEffectPrefab;
    public QuestObjectiveSpawner? questObjectiveSpawner;

    public DrawNavPath? drawNavPath;
    public QuestDisplayPopout? activeQuestPopout;
    public DinoEvolvedEventScriptable? dinoEvolvedEvent;

    readonly NavPath navMeshPath = new();
    readonly Vector3[] navMeshPathResults = new Vector3[usualCorners];
    Routine? currentPointToCoroutine;

    /// <summary>The objective for which the player is led to ingredients.</summary>
    CraftQuest? suppliedQuest;
    bool updateQuestDestinationRaisedThisFrame;

    /// <summary>Raised when the player's progress is loaded.</summary>
    public Signal OnInitialised { get; } = new();

    /// <summary>Raised when the target of an objective has moved or changed.</summary>
    public Signal UpdateQuestDestination { get; } = new();

    /// <summary>Raised when the search for the nearest target is over, with null if there is none.</summary>
    public Signal<SceneObject?> PointToFinished { get; } = new();

    /// <summary>Null before <see cref="Initialise"/>.</summary>
    public abstract QuestModel? QuestsModel { get; }
    public QuestObjectiveSpawner? QuestObjectiveSpawner => questObjectiveSpawner.Alive();

    /// <summary>The spawner for the areas. Usually the same as <see cref="QuestObjectiveSpawner"/>.</summary>
    public QuestObjectiveSpawner? QuestObjSpawner { get => field.Alive(); set; }
    public CraftingController? CraftingController { get => field.Alive(); private set; }
    public Rider? Rider { get => field.Alive(); private set; }

    protected abstract void InitialiseQuestsModel();

    /// <summary>Gives the reward for a completed objective.</summary>
    public abstract void IncreaseChestProgress(QuestObjective quest);

    /// <summary>Called once, when the player's character exists.</summary>
    public void Initialise(Rider rider)
    {
        Rider = rider;
        BeginStory();
        Hear(dinoEvolvedEvent?.onDinoEvolved, OnCharacterEvolved);
        Hear(Object.Scene!.Roots.Select(static root => root.GetBelow<TamingSuccessState>(alsoInactive: true))
            .FirstOrDefault(static state => state is not null)?.DinoTamed, OnDinoTamed);
        Hear(rider.riderCombat.OnDinoDefeated, OnWildDinoDefeated);
        QuestObjSpawner ??= QuestObjectiveSpawner;
        Hear(CraftingResource.OnResourceCollected, ResourceGathered);
        Hear(EnvironmentSceneChanger.NewSceneLoaded, SetUpQuestsInWorld);
        OnNewQuests(this, EventArgs.Empty);
        OnInitialised.Raise();
    }

    /// <summary>Loads the quests and starts listening to their progress.</summary>
    internal void BeginStory()
    {
        InitialiseQuestsModel();
        Hear(QuestsModel!.OnNewQuests, OnNewQuests);
        Hear(QuestsModel.OnQuestCompleted, OnQuestCompletedEvent);
    }

    /// <summary>Keeps the first crafting controller, and tells each one which recipes the objectives need.</summary>
    public void SetCraftingController(CraftingController craftingController)
    {
        if (CraftingController is null)
        {
            CraftingController = craftingController;
            Hear(craftingController.OnQuestItemCrafted, ItemCrafted);
        }
        QuestsModel?.InitialiseCraftingQuests(CraftingController!, DailyQuests);
    }

    public void SetUpQuestsInWorld(SceneReference scene)
    {
        if (scene.TryGetScene() is { } loaded) SetUpQuestsInWorld(loaded);
    }

    public void SetUpQuestsInWorld(Scene currentScene)
    {
        if (QuestsModel is { } model) QuestObjSpawner?.SpawnQuestObjectives(model, this, currentScene);
    }

    protected virtual void OnNewQuests(object? sender, EventArgs args)
    {
        SetUpQuestsInWorld(Scenes.Active);
        if (CraftingController is { } crafting) QuestsModel?.InitialiseCraftingQuests(crafting, DailyQuests);
    }

    protected override void Tick() => updateQuestDestinationRaisedThisFrame = false;

    void OnQuestCompletedEvent(object? sender, QuestEventArgs args)
    {
        args.quest.OnDone(this);
        IncreaseChestProgress(args.quest);
    }
}
