namespace PexloGames;

public abstract partial class QuestController
{
    /// <summary>Called when the player asks for help with an objective.</summary>
    public void GoQuestAction(QuestObjective quest)
    {
        if (quest.GoToActionDrawsPath && MainSceneUIManager.Instance is { } ui && !ui.IsShowingView(ViewNames.Follow)) ui.ChangeView(ViewNames.Follow);
        quest.GoTo(this);
        if (quest.PlaceElsewhere is not null && Game.IsPlayerAtHome) UIFramework.Instance?.ShowInfo("The arrows lead to the gate. Or open your book, and travel");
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
        Supply[] missing = [.. recipeForQuest.ingredients.Where(static needed => needed.Key.Amount < needed.Value).Select(static needed => needed.Key)];
        if (missing is [{ AssetName: "Data" or "Silver" }]) CraftingController?.ShowIngredientRecipe(recipeForQuest.ID);
        else StartPointToClosestCoroutine([.. missing.SelectMany(static supply => Objects.WithTag(TagUtility.GetTagForResourceName(supply.AssetName)))]);
    }

    public void MoveToLookAtClosestGameObject(IReadOnlyList<SceneObject> goList, QuestObjective quest)
    {
        if (goList.Count == 0) Debug.LogError("No game object found for quest " + quest.AssetName);
        else if (Rider is { } rider) MainSceneUIManager.Instance?.mainViewNavigator?.MoveToLookAt(rider.Object.FindClosestGameObject(goList)!);
    }

    /// <summary>Raises the event at most once per frame.</summary>
    public void RaiseUpdateQuestDestination()
    {
        if (updateQuestDestinationRaisedThisFrame) return;

        updateQuestDestinationRaisedThisFrame = true;
        UpdateQuestDestination?.Invoke();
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

        // Below a flying player there may be no walkable ground yet.
        if (target.Alive() is null && Rider is { joyPawn.isFlying: true } flyer) target = flyer.Object.FindClosestGameObject(gameObjects);
        if (target.Alive() is { } there) drawNavPath.Alive()?.DrawPath(there);
        PointToFinished?.Invoke(target.Alive());
    }
}
