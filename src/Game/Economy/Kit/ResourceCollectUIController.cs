/*
 * Shows the amount of a supply and counts it up as icons arrive. Show takes the current amount as
 * the start and picks the emitter for that supply or key. The caller then runs
 * DelayedRelocateAndEmit, whose icons report to IncrementDisplayCounter when they die. That
 * restarts the count towards the new total, and after a short rest Hide closes the counter.
 */
namespace PexloGames;

/// <summary>A counter that appears while the player collects something. Icons fly into it.</summary>
public sealed class ResourceCollectUIController : Component
{
    const float countSeconds = 0.5f, restSeconds = 1;

    /// <summary>The emitter whose icons belong to a supply.</summary>
    [ContentRecord]
    public sealed class SupplyEmissionPair
    {
        public Supply key = null!;
        public UIFollowTarget value = null!;
    }

    [ContentRecord]
    public sealed class ResourceTypeEmissionPair
    {
        public CraftingResourcesAndCraftableKeys key;
        public UIFollowTarget value = null!;
    }

    static readonly PerGame<ResourceCollectUIController?> instance = new(() => null);

    public Widget? anchor;
    public Sprite icon = null!;
    public Label label = null!;
    public SupplyEmissionPair[] emissionLookup = [];
    public ResourceTypeEmissionPair[] emissionLookupByKey = [];

    ToggleEffectEventEmitter? uiEventEmitter;
    UIFollowTarget? activeEmitter;
    /// <summary>
    /// The count runs towards startCount + accumCount; displayCount is the number on the label at
    /// this moment.
    /// </summary>
    int startCount, accumCount, displayCount;

    /// <summary>
    /// Searches the scene if no living instance is known, so it also works before OnCreated has
    /// run. Null if there is none.
    /// </summary>
    public static ResourceCollectUIController? Instance => instance.Value.Alive() ?? (instance.Value = Objects.First<ResourceCollectUIController>());

    public bool IsShowing { get; private set; }

    public void Show(Supply supply) => Show(supply, FindEmitter(supply));

    public void Show(CraftingResourcesAndCraftableKeys key)
    {
        // A key without a crafting item shows nothing.
        if (CraftingData.Instance?.CraftingResourcesAndCraftables.GetItem(key) is { } item) Show(item, FindEmitter(key));
    }

    public void Hide()
    {
        (accumCount, IsShowing) = (0, false);
        uiEventEmitter.Alive()?.OnClickSetOff();
    }

    /// <summary>A routine that lets icons fly from the target into the counter. The caller starts it.</summary>
    public IEnumerator<Wait> DelayedRelocateAndEmit(SceneObject target, int count)
    {
        // Needs an earlier Show, which chooses the emitter. Without a living emitter or its
        // particle system the routine ends and nothing flies.
        if (activeEmitter.Alive() is not { } emitter || emitter.Object.GetBelow<ParticleSystem>() is not { } icons) yield break;

        emitter.target = target;
        // Assigned, not added, so that repeated calls do not count an icon twice.
        emitter.Object.GetBelow<ParticleAttractPoint>()?.OnParticleDeath = IncrementDisplayCounter;
        yield return Wait.NextFrame;
        icons.Emit(count);
    }

    public void IncrementDisplayCounter(int addCount)
    {
        accumCount += addCount;
        // The new count replaces the running one and its pending Hide. From 100, arrivals of 5 and
        // then 3 aim at 105 and then 108, starting from the number just shown. The counter hides
        // 1.5 seconds after the last arrival.
        Tweens.Kill(Id);
        Tweens.Sequence().As(Id).InGameTime()
            .Append(Tweens.To(() => displayCount, Write, startCount + accumCount, countSeconds, this).With(Ease.OutCirc))
            .Wait(restSeconds)
            .Do(Hide);
    }

    public UIFollowTarget? FindEmitter(Supply supply) => Array.Find(emissionLookup, pair => pair.key == supply)?.value;
    public UIFollowTarget? FindEmitter(CraftingResourcesAndCraftableKeys key) => Array.Find(emissionLookupByKey, pair => pair.key == key)?.value;

    protected override void OnCreated()
    {
        instance.Value = this;
        uiEventEmitter = Object.Get<ToggleEffectEventEmitter>();
    }

    protected override void OnStarted()
    {
        if (UIFramework.Instance is not { } framework) return;

        foreach (var pair in emissionLookup) pair.value.Object.SetParent(framework.uiRoot);
    }

    /// <summary>
    /// A running count would go on writing to the label.
    /// </summary>
    protected override void OnDestroyed() => Tweens.Kill(Id);

    void Show(Supply supply, UIFollowTarget? emitter)
    {
        (IsShowing, accumCount, startCount) = (true, 0, supply.Amount);
        icon.sprite = supply.spriteName;
        Write(startCount);
        if (emitter is not null) activeEmitter = emitter;
        uiEventEmitter.Alive()?.OnClickSetOn();
    }

    void Write(int count)
    {
        // The next count starts from this value, so the label is written only here.
        displayCount = count;
        label.text = Terms.Number(count);
    }
}
