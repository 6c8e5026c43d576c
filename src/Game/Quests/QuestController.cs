namespace PexloGames;

/// <summary>Turns what happens in the game into progress of the open objectives, and shows the way to what they ask for.</summary>
public abstract partial class QuestController : Component
{
    const int usualCorners = 24;

    public bool DailyQuests;

    /// <summary>Shines at the thing that an objective is about.</summary>
    public Template? questObjectiveEffectPrefab;
    public QuestObjectiveSpawner? questObjectiveSpawner;

    public DrawNavPath? drawNavPath;
    public QuestDisplayPopout? activeQuestPopout;
    public DinoEvolvedEventScriptable? dinoEvolvedEvent;

    readonly NavPath navMeshPath = new();
    readonly Vector3[] navMeshPathResults = new Vector3[usualCorners];
    TamingSuccessState? tamingSuccessState;
    Routine? currentPointToCoroutine;
    bool updateQuestDestinationRaisedThisFrame;

    /// <summary>The player's progress is known from now on.</summary>
    public event Action? OnInitialised;

    /// <summary>What the player looks for is somewhere else now.</summary>
    public event Action? UpdateQuestDestination;

    /// <summary>The search for the nearest target is over, with or without one.</summary>
    public event Action<SceneObject?>? PointToFinished;

    /// <summary>Null until the player is there.</summary>
    public abstract QuestModel? QuestsModel { get; }
    public QuestObjectiveSpawner? QuestObjectiveSpawner => questObjectiveSpawner.Alive();

    /// <summary>Puts the quests into the areas. Usually the same.</summary>
    public QuestObjectiveSpawner? QuestObjSpawner { get => field.Alive(); set; }
    public CraftingController? CraftingController { get => field.Alive(); private set; }
    public Rider? Rider { get => field.Alive(); private set; }

    protected abstract void InitialiseQuestsModel();

    /// <summary>The reward for an objective that is done.</summary>
    public abstract void IncreaseChestProgress(QuestObjective quest);

    public void SetReferenceToPlayer(Rider rider) => Rider = rider;

    /// <summary>Once, when the player is there.</summary>
    public void Initialise(Rider rider)
    {
        Rider = rider;
        BeginStory();
        dinoEvolvedEvent?.onDinoEvolved += OnCharacterEvolved;
        tamingSuccessState = Object.Scene!.Roots.Select(static root => root.GetBelow<TamingSuccessState>(alsoInactive: true)).FirstOrDefault(static state => state is not null);
        tamingSuccessState.Alive()?.DinoTamed += OnDinoTamed;
        rider.riderCombat.OnDinoDefeated += OnWildDinoDefeated;
        QuestObjSpawner ??= QuestObjectiveSpawner;
        CraftingResource.OnResourceCollected += ResourceGathered;
        EnvironmentSceneChanger.NewSceneLoaded += SetUpQuestsInWorld;
        OnNewQuests(this, EventArgs.Empty);
        OnInitialised?.Invoke();
    }

    /// <summary>From here on objectives get on, and lead to the next ones.</summary>
    internal void BeginStory()
    {
        InitialiseQuestsModel();
        QuestsModel!.OnNewQuests += OnNewQuests;
        QuestsModel.OnQuestCompleted += OnQuestCompletedEvent;
    }

    /// <summary>The first one stays. Whenever one comes, it is told what the objectives need.</summary>
    public void SetCraftingController(CraftingController craftingController)
    {
        if (CraftingController is null)
        {
            CraftingController = craftingController;
            craftingController.OnQuestItemCrafted += ItemCrafted;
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

    protected override void OnDestroyed()
    {
        QuestsModel?.OnNewQuests -= OnNewQuests;
        QuestsModel?.OnQuestCompleted -= OnQuestCompletedEvent;
        dinoEvolvedEvent?.onDinoEvolved -= OnCharacterEvolved;
        tamingSuccessState.Alive()?.DinoTamed -= OnDinoTamed;
        Rider?.riderCombat.OnDinoDefeated -= OnWildDinoDefeated;
        CraftingController?.OnQuestItemCrafted -= ItemCrafted;
        CraftingResource.OnResourceCollected -= ResourceGathered;
        EnvironmentSceneChanger.NewSceneLoaded -= SetUpQuestsInWorld;
    }

    void OnQuestCompletedEvent(object? sender, QuestEventArgs args) => IncreaseChestProgress(args.quest);
}
