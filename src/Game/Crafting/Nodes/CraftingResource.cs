namespace PexloGames;

/// <summary>
/// A resource in the world, such as ore or herbs, that the player gathers piece by piece. Strong ones give more, and so do better
/// tools. After the last piece it disappears until its <see cref="CraftingResourceGroup"/> shows it again.
/// </summary>
public sealed partial class CraftingResource : Component, ITargettable, ITargetData
{
    const float MIN_POTENCY = 0.5f, MAX_POTENCY = 6, MAX_DINO_STRENGTH = StrengthCalculator.maxStrength, potencyPerExtra = 6;
    const float restAfterGather = 0.25f, progressLerpRate = 0.05f;
    const int longerWhenQueued = 3;

    static readonly PerGame<Signal<CraftingResource, int>> resourceCollected = new(() => new());

    /// <summary>Set only if it differs from others of its type.</summary>
    public CraftingResourceData? craftingResourceData;
    public CraftingResourceEnum resourceType;

    /// <summary>From 0 to 90, like the strength of dinosaurs.</summary>
    public float potencyValue = 1;

    /// <summary>Additional parts. The stronger the resource, the more of them are visible.</summary>
    public List<MeshRenderer> extraNodeRenderers = [];

    public Template? particleEffectPrefab;
    public SceneObject? particleEffectSpawnPos;
    public bool useSmallSprite;
    public int priorityIndex;

    readonly Action gather;

    MeshRenderer? renderer;
    Material[] originalMaterials = [];
    Rider? targetter;
    Vector3 scale;
    float potencyMultiplier = 1;
    bool needsRescaling, isBusy;

    public CraftingResource() => gather = () => targetter.Alive()?.GoGatherResource(this);

    /// <summary>Raised with the number of pieces that the player got.</summary>
    public static Signal<CraftingResource, int> OnResourceCollected => resourceCollected.Value;

    /// <summary>Raised with the number of pieces that are left.</summary>
    public Signal<int> OnAmountChanged { get; } = new();
    public Signal OnResourceConsumed { get; } = new();

    /// <summary>Raised when the player can act again. Not raised between two pieces that are gathered in a row.</summary>
    public Signal OnGatheringFinished { get; } = new();

    public CraftingResourceData Data => craftingResourceData ??= NonBundledReferenceManager.Instance!.resources[resourceType];
    public CraftingResourcesAndCraftableKeys ResourceType => Data.ResourceType;

    /// <summary>How many times it can still be gathered.</summary>
    public int Amount { get; private set; }

    /// <summary>The amount at the beginning.</summary>
    public int TotalAmount { get; private set; }

    public float AverageYield => (Data.ResourceAmountMinMax.X + Data.ResourceAmountMinMax.Y) / 2;
    public bool PerformingGather { get; private set; }

    /// <summary>True for a moment after each piece. Requests for the next piece wait for its end.</summary>
    public bool IsResting => PerformingGather && !isBusy;
    public Action? AfterRest { get; set; }

    /// <summary>True if the player wants to continue after this piece.</summary>
    public bool queuedGather { get; set; }

    public float Radius { get; private set; }
    public float MaxTargetDistance => Data.MaxTargetDistance;
    public bool IsTargettable => true;
    public bool IsTargetted { get; private set; }
    public Action? TargettableActionOnPressed { get; private set; }
    public string ActionSprite { get; private set; } = "";
    public bool UseSmallSprite => useSmallSprite;
    public Action? OnTargetLost { get; set; }
    public int PriorityIndex => priorityIndex;

    static ActionUI? Actions => ActionUI.instance;

    float Used => 1 - (float)Amount / TotalAmount;

    /// <summary>An amount below 1 is chosen at random.</summary>
    public void SetAmount(int amount)
    {
        var range = Data.ResourceAmountMinMax;
        Amount = TotalAmount = amount < 1 ? Chance.Range(range.X, range.Y + 1) : amount;
    }

    public bool CanTarget(SceneObject targetter) => targetter.Get<Rider>() is { } rider && CanTarget(rider);

    /// <summary>True for a player on foot who is near enough.</summary>
    public bool CanTarget(Rider rider) =>
        rider.MountedDino is null && Amount > 0 && Vector3.Distance(rider.Object.Position, Object.Position) < Data.MaxTargetDistance;

    public string? WhyNot(Rider by) => Amount > 0 ? Needs.Ground.WhyNot() : null;

    public void Target(SceneObject targeter)
    {
        if (!IsTargetted)
        {
            IsTargetted = true;
            ShowAsTarget();
        }
        targetter = targeter.Get<Rider>();
        bool canGather = targetter.Alive() is { } rider && CanTarget(rider);
        (TargettableActionOnPressed, ActionSprite) = canGather ? (gather, Data.ActionSprite) : (null, "");
    }

    public void EndTargetting()
    {
        IsTargetted = false;
        if (Actions.Alive() is { } actions)
        {
            actions.SetProgressBar(0);
            actions.ToggleProgressBar(false);
        }
        ShowMaterials(null);
        if (particleEffectSpawnPos.Alive() is { } place) place.DestroyAllChildren();
    }

    public float GetGatherDelay(bool extended) => Data.GatherDelay * (extended ? longerWhenQueued : 1);

    /// <summary>Starts gathering one piece.</summary>
    public void GatherResource()
    {
        if (Amount <= 0) return;

        PerformingGather = isBusy = true;
        float delay = GetGatherDelay(queuedGather);
        queuedGather = false;
        Start(Data.IsOre ? Mine(delay) : Pick(delay));
    }

    public void RefreshPotency()
    {
        potencyMultiplier = MIN_POTENCY + potencyValue / MAX_DINO_STRENGTH * (MAX_POTENCY - MIN_POTENCY);
        int extras = (int)MathF.Ceiling(potencyValue / potencyPerExtra - 1) % (extraNodeRenderers.Count + 1);
        for (int i = 0; i < extraNodeRenderers.Count; i++) extraNodeRenderers[i].Object.ActiveSelf = i < extras;
    }

    protected override void OnCreated()
    {
        Radius = Object.CalculateRadius();
        scale = Object.LocalScale;
        renderer = Object.Get<MeshRenderer>();
        originalMaterials = renderer.Alive()?.materials ?? [];
    }

    protected override void OnEnabled()
    {
        if (needsRescaling) Object.LocalScale = scale;
        needsRescaling = PerformingGather = queuedGather = false;
        AfterRest = null;
        RefreshPotency();
        SetAmount(0);
    }

    /// <summary>Disabled in scenes without a player.</summary>
    protected override void OnStarted()
    {
        if (PlayerScreen.Instance is null) Enabled = false;
    }

    /// <summary>Releases the player and his main button if the area is unloaded.</summary>
    protected override void OnDisabled()
    {
        if (App.IsQuitting) return;

        if (isBusy) Finish();
        if (IsTargetted) EndTargetting();
    }

    void Finish()
    {
        isBusy = false;
        OnGatheringFinished.Raise();
    }

    void EndRest()
    {
        var next = AfterRest;
        PerformingGather = false;
        AfterRest = null;
        if (IsTargetted) next?.Invoke();
    }

    IEnumerator<Wait> Pick(float delay)
    {
        yield return Wait.Seconds(delay);
        Collect();
    }

    void Collect()
    {
        int pieces = WhatOneGatherBrings();
        Amount--;
        OnAmountChanged.Raise(Amount);
        if (TotalAmount > 1 && IsTargetted) Actions.Alive()?.LerpProgressBar(Used, progressLerpRate);
        if (Amount <= 0)
        {
            pieces *= Chance.Range(Data.DestructionBonus.X, Data.DestructionBonus.Y);
            if (Data.ResourceDestroyedSound is { } crack) SoundManager.Instance?.PlayOnce(crack, 1);
            Start(Consume());
        }
        GiveToPlayer(pieces);
        if (Amount > 0 || Data.ResourceDestroyedSound is null) SoundManager.Instance?.PlayOnce(Data.ResourceGatheredSound, 1);
        resourceCollected.Value.Raise(this, pieces);
        if (queuedGather && Amount > 0) GatherResource();
        else Rest();
    }

    void Rest()
    {
        After(Wait.Seconds(restAfterGather), EndRest);
        Finish();
    }

    int WhatOneGatherBrings()
    {
        var tools = CraftingData.Instance!.Tools;
        int tier = tools.GetHighestTierTool(Data.ToolType), better = tier > 0 ? tools.GetYieldMultiplier(Data.ToolType, tier) : 1;
        return (int)MathF.Ceiling(potencyMultiplier * Chance.Range(Data.ResourcesPerYield.X * better, Data.ResourcesPerYield.Y * better));
    }

    void GiveToPlayer(int pieces)
    {
        var bag = CraftingData.Instance!.CraftingResourcesAndCraftables;
        if (bag.GetItem(ResourceType) is not { } item) return;

        ResourceCollectionEmitter.SpawnCounter(item, pieces, Object);
        bag.AddAmount(ResourceType, pieces);
    }

    /// <summary>It appears again when its group activates it.</summary>
    IEnumerator<Wait> Consume()
    {
        OnTargetLost?.Invoke();
        OnResourceConsumed.Raise();
        yield return Wait.NextFrame;
        if (Data.DestroyEmission is { } burst) Objects.Copy(burst, Object.Position, Object.Rotation);
        needsRescaling = true;
        Object.ActiveSelf = false;
    }
}
