namespace PexloGames;

/// <summary>A place where the player delivers items for a quest. A sign over it shows which ones. Missing items can be bought with gems.</summary>
public sealed partial class ItemDropOff : Component, ITargettable, ITargetData
{
    const float secondsToStay = 10, signSecondsToLeave = 0.2f;

    /// <summary>The text on the sign.</summary>
    public string itemName = "";
    public string actionSprite = "icon_simple_minus";
    public bool useSmallSprite;
    public float radius = 2, maxTargetDistance = 10;
    public int priorityIndex;

    /// <summary>The height of the sign above the ground.</summary>
    public float overlayYOffset = 2;
    public Template useItemsButtonPrefab = null!;
    public Template? OnDestroyParticlePrefab;

    readonly Action tryUseItems, handOver;

    bool isWaiting;

    public ItemDropOff() => (tryUseItems, handOver) = (TryUseItems, HandOver);

    public Signal<UseItemsQuest> ItemsUsed { get; } = new();

    public UseItemsQuest? quest { get; private set; }

    /// <summary>True if the place was created for the quest and disappears with it.</summary>
    public bool DestroyOnDropoff { get; private set; }

    UIFollowTarget? useItemsButton { get => field.Alive(); set; }

    public bool IsTargettable => isWaiting && OversightModel.Instance.StoryQuestController.GetCurrentQuestObjective() == quest;
    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite => actionSprite;
    public bool UseSmallSprite => useSmallSprite;
    public Action? OnTargetLost { get; set; }
    public int PriorityIndex => priorityIndex;
    public float Radius => radius;
    public float MaxTargetDistance => maxTargetDistance;

    public void Initialise(UseItemsQuest quest)
    {
        isWaiting = true;
        DestroyOnDropoff = !quest.useExistingObject;
        this.quest = quest;
        CreateInteractButton();
    }

    public void Target(SceneObject targeter)
    {
        IsTargetted = true;
        TargettableActionOnPressed = handOver;
    }
    public void EndTargetting() => IsTargetted = false;

    public bool CanTarget(SceneObject targetter) => IsTargettable && TaskGoods.CanHandOver;
    public string? WhyNot(Rider by) => IsTargettable ? TaskGoods.WhyNot : null;

    public void TryUseItems()
    {
        if (isWaiting && quest is not null) TaskGoods.HandOver(quest.RequiredItems, ItemsDroppedOff);
    }

    /// <summary>Called when the items were taken or paid for. Works only once.</summary>
    public void ItemsDroppedOff()
    {
        if (!isWaiting) return;

        isWaiting = false;
        LetSignLeave();
        if (DestroyOnDropoff)
        {
            Objects.Destroy(Object, secondsToStay);
            Start(Dither.Vanish(Object, secondsToStay));
        }
        if (OnDestroyParticlePrefab is { } burst) Objects.Destroy(Objects.Copy(burst, Object.Position), secondsToStay);
        ItemsUsed.Raise(quest!);
        OnTargetLost?.Invoke();
    }

    /// <summary>Not if the player still holds the button for the fight before.</summary>
    void HandOver()
    {
        if (ActionButton.IsAsked) TryUseItems();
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

    /// <summary>Removes the sign from this place, because the next quest may create its own here at once.</summary>
    void LetSignLeave()
    {
        if (useItemsButton is not { } sign) return;

        useItemsButton = null;
        UIFramework.Instance?.MoveOutChildren(sign.Object);
        After(Wait.Seconds(signSecondsToLeave), () => Remove(sign));
    }

    void RemoveButton()
    {
        Remove(useItemsButton);
        useItemsButton = null;
    }

    static void Remove(UIFollowTarget? sign) => MainSceneUIManager.Instance?.uiOverlayDisplayer?.DestroyUIOverlay(sign);
}
