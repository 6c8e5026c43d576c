namespace PexloGames;

/// <summary>
/// A place where the player hands in things for a quest. A sign over it says what is wanted. Who lacks some of it can pay with gems.
/// </summary>
public sealed class ItemDropOff : Component, ITargettable, ITargetData
{
    const float secondsToStay = 10, signLeaves = 0.2f;

    /// <summary>What the sign above it says.</summary>
    public string itemName = "";
    public string actionSprite = "icon_simple_minus";
    public bool useSmallSprite;
    public float radius = 2, maxTargetDistance = 10;
    public int priorityIndex;

    /// <summary>How high the sign floats above the ground.</summary>
    public float overlayYOffset = 2;
    public Template useItemsButtonPrefab = null!;
    public Template? OnDestroyParticlePrefab;

    readonly Action tryUseItems;

    bool isWaiting;

    public ItemDropOff() => tryUseItems = TryUseItems;

    public event Action<UseItemsQuest>? ItemsUsed;

    public UseItemsQuest? quest { get; private set; }

    /// <summary>The quest brought it, and it leaves with it.</summary>
    public bool DestroyOnDropoff { get; private set; }

    UIFollowTarget? useItemsButton { get => field.Alive(); set; }

    public bool IsTargettable => isWaiting && OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() == quest;
    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite => actionSprite;
    public bool UseSmallSprite => useSmallSprite;
    public Action? OnTargetLost { get; set; }
    public bool greyOutButton { get; set; }
    public int PriorityIndex => priorityIndex;
    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    public void Initialise(UseItemsQuest quest)
    {
        (this.quest, isWaiting, DestroyOnDropoff) = (quest, true, !quest.useExistingObject);
        CreateInteractButton();
    }

    public void Target(SceneObject targeter) => (IsTargetted, TargettableActionOnPressed) = (true, tryUseItems);
    public void EndTargetting() => IsTargetted = false;

    /// <summary>Nobody delivers in a fight.</summary>
    public bool CanTarget(SceneObject targetter) => IsTargettable && targetter.GetAbove<Rider>() is { CurrentBattleEntity.InCombat: false };

    public void TryUseItems()
    {
        if (!isWaiting || quest is null) return;

        if (!Till.Pay(quest.RequiredItems, ItemsDroppedOff))
            OversightModel.Instance.ShowNeedMoreCurrencyDialog(ItemsDroppedOff, null, null, 0, "DialogueBody_NeedItems", showCurrencyParents: true, resources: quest.RequiredItems);
    }

    /// <summary>The player has paid for them, in whatever way. Nobody does so twice.</summary>
    public void ItemsDroppedOff()
    {
        if (!isWaiting) return;

        isWaiting = false;
        LetSignLeave();
        if (DestroyOnDropoff) Objects.Destroy(Object, secondsToStay);
        if (OnDestroyParticlePrefab is { } burst) Objects.Destroy(Objects.Copy(burst, Object.Position), secondsToStay);
        ItemsUsed?.Invoke(quest!);
        OnTargetLost?.Invoke();
    }

    protected override void OnStarted() => Object.Tag = nameof(Tags.ItemDropOff);

    protected override void OnDestroyed() => RemoveButton();

    void CreateInteractButton()
    {
        RemoveButton();
        useItemsButton = MainSceneUIManager.Instance?.uiOverlayDisplayer?.SpawnUIOverlayForTransform(Object, useItemsButtonPrefab, null, overlayYOffset);
        if (useItemsButton?.Object.Get<UseIngredientsButton>() is not { } sign) return;

        sign.SetIngredients(quest!.RequiredItems);
        DynamicLocalizedUILabel.On(sign.interactionLabel).SetTextFromTerm(itemName);
        sign.Object.GetBelow<Button>(alsoInactive: true)?.Clicks.Add(tryUseItems);
    }

    /// <summary>The next quest may want something here at once, and has its own.</summary>
    void LetSignLeave()
    {
        if (useItemsButton is not { } sign) return;

        useItemsButton = null;
        UIFramework.Instance?.MoveOutChildren(sign.Object);
        After(Wait.Seconds(signLeaves), () => Remove(sign));
    }

    void RemoveButton()
    {
        Remove(useItemsButton);
        useItemsButton = null;
    }

    static void Remove(UIFollowTarget? sign) => MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(sign);
}
