namespace PexloGames;

public abstract partial class QuestController
{
    /// <summary>The objective that the player asked for help with last.</summary>
    public QuestObjective? AskedFor { get; private set; }

    /// <summary>That objective while it is open and has a way. It comes before all other ways.</summary>
    public QuestObjective? Chosen =>
        AskedFor is { Complete: false, GoToActionDrawsPath: true } asked && QuestsModel?.GetCurrentQuests().Contains(asked) == true ? asked : null;

    /// <summary>Called when the player asks for help with an objective.</summary>
    public void GoQuestAction(QuestObjective quest)
    {
        if (quest.Page is { } page && PlayerScreen.Instance?.Refuses(page) == true) return;
        if (!quest.Complete && QuestsModel?.IsDone(quest) == true)
        {
            PlayerScreen.Instance?.ChangeView(ViewNames.Follow); // where he sees it count
            return;
        }

        AskedFor = quest;
        quest.Equip();
        if (quest.GoToActionDrawsPath && PlayerScreen.Instance is { } ui && !PlayerScreen.IsShowingView(ViewNames.Follow)) ui.ChangeView(ViewNames.Follow);
        quest.GoTo(this);
        if (quest.MountToShow is { } own && Rider is not { IsFighting: true }) PlayerScreen.Instance?.ShowDino(own);
        if (quest.Advice is { } words)
        {
            if (TutorialManager.Instance is not { tutorialIsRunning: true }) Tell.Player(words); // a lesson says it already
        }
        else if (quest.PlaceElsewhere is { } place && Rider is not { IsFighting: true })
            QuestPlaces.ShowOnZonePopup(place); // whoever would rather ride closes it, and follows the arrows
        activeQuestPopout.Alive()?.SetDisplay(quest, this);
    }

    /// <summary>Shows the way to the object that can be reached by the shortest path, or to the nearest gate if the list is empty.</summary>
    public void StartPointToClosestCoroutine(IReadOnlyList<SceneObject> gameObjects)
    {
        Stop(currentPointToCoroutine);
        currentPointToCoroutine = Start(PointToClosestDestination(gameObjects));
    }

    /// <summary>Shows where to find an ingredient that the player still lacks.</summary>
    public void PointToIngredientsNeededForRecipe(CraftingRecipe recipeForQuest)
    {
        if (MissingFor(recipeForQuest) is [var only] && !GrowsSomewhere(only)) CraftingController?.ShowIngredientRecipe(recipeForQuest.ID);
        else StartPointToClosestCoroutine(FindMissing(recipeForQuest));
    }

    /// <summary>Leads the player from one ingredient to the next, until he has enough. False if there is none to gather in this area.</summary>
    public bool LeadToIngredients(CraftQuest quest)
    {
        bool grows = FindMissing(quest.RecipeToCraft).Count > 0;
        suppliedQuest = grows ? quest : null;
        if (grows) PointToIngredientsNeededForRecipe(quest.RecipeToCraft);
        return grows;
    }

    void LeadToNextIngredient()
    {
        if (suppliedQuest is not { } quest) return;

        bool isLedElsewhere = Chosen is not null;
        if (isLedElsewhere ? FindMissing(quest.RecipeToCraft).Count > 0 : LeadToIngredients(quest)) return;

        suppliedQuest = null;
        if (!isLedElsewhere) drawNavPath.Alive()?.StopDisplayNavPath();
        if (quest.Complete) return;

        if (TaskGoods.IsAllThereFor(quest.RecipeToCraft)) Tell.Player("You have everything now. Open Crafting", static () => PlayerScreen.IsShowingView(ViewNames.Crafting));
    }

    /// <summary>False for what nobody can gather.</summary>
    public static bool GrowsSomewhere(Supply supply) => supply.AssetName is not ("Data" or "Silver");

    static Supply[] MissingFor(CraftingRecipe recipe) => [.. Till.Missing(recipe.ingredients).Keys];

    static List<SceneObject> FindMissing(CraftingRecipe recipe) =>
        [.. MissingFor(recipe).SelectMany(static supply => Objects.WithTag(TagUtility.GetTagForResourceName(supply.AssetName)))
            .Where(static thing => thing.Get<CraftingResource>() is not { Amount: 0 })]; // the last piece of one was taken in this frame

    /// <summary>Raises the event at most once per frame.</summary>
    public void RaiseUpdateQuestDestination()
    {
        if (updateQuestDestinationRaisedThisFrame) return;

        updateQuestDestinationRaisedThisFrame = true;
        UpdateQuestDestination.Raise();
    }

    public void SpawnQuestEffect(SceneObject goal)
    {
        if (questObjectiveEffectPrefab is { } effect) Objects.Copy(effect, goal.Position, under: goal);
    }

    IEnumerator<Wait> PointToClosestDestination(IReadOnlyList<SceneObject> gameObjects)
    {
        SceneObject? target = null;
        if (gameObjects.Count == 0) target = EnvironmentSceneChanger.instance?.FindClosestGate();
        else if (PlayerSpawner.instance?.playerManager?.navMeshAgent is { } agent)
            yield return Wait.Until(Start(agent.FindClosestDestinationCoroutine(gameObjects, navMeshPath, navMeshPathResults, found => target = found)));

        // Below a flyer there may be no walkable ground yet, and from an island no way but his.
        if (target.Alive() is null && Rider is { MountedDino.canFly: true } flyer) target = flyer.Object.FindClosestGameObject(gameObjects);
        if (target.Alive() is { } there) drawNavPath.Alive()?.DrawPath(there);
        PointToFinished.Raise(target.Alive());
    }
}
