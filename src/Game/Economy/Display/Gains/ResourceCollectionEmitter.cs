/*
 * Puts a counter on the screen for a gain or loss of a supply and keeps the list of visible
 * counters. SpawnCounter picks a template by supply, removes the counter of the same type, sets up
 * a new one and starts its animation. A counter takes itself off the shared list when it is
 * destroyed.
 */
namespace PexloGames;

/// <summary>Shows gains and losses of supplies in the world, where they happen.</summary>
public sealed class ResourceCollectionEmitter : Component
{
    /// <summary>The template of the counter for a supply.</summary>
    [ContentRecord]
    public sealed class SupplyEmissionPair
    {
        public string name = "";
        public Supply key = null!;
        public Template value = null!;
    }

    static readonly PerGame<ResourceCollectionEmitter?> live = new(() => null);
    static readonly PerGame<List<ResourceOverlayEmissionBehaviour>> active = new(() => []);

    public Template defaultPrefab = null!;
    public SupplyEmissionPair[] emissionLookup = [];

    public static ResourceCollectionEmitter? instance => live.Value.Alive();

    /// <summary>The counters that are visible now.</summary>
    public static List<ResourceOverlayEmissionBehaviour> allActiveSupplyUI => active.Value;

    /// <summary>
    /// A negative count is a loss. Without a target the counter shows over the player's hand. While somebody talks to him it waits.
    /// </summary>
    public static void SpawnCounter(Supply supply, int toCount, SceneObject? targetpoint = null, bool isGivenAlready = false)
    {
        if (instance is not { } emitter || UIFramework.Instance is not { } framework) return;
        if (DialogueManager.IsAnybodyTalking)
        {
            // The repeated call counts a gain as already in the supply, so the total starts lower:
            // with 120 to show and a gain of 20 it runs from 100 to 120. The target is checked
            // again then, and a vanished one gives way to the hand.
            emitter.After(Wait.Until(() => !DialogueManager.IsAnybodyTalking), () => SpawnCounter(supply, toCount, targetpoint, isGivenAlready: true));
            return;
        }

        var template = emitter.GetPrefabFromLookup(supply);
        if (template.Get<ResourceOverlayEmissionBehaviour>() is not { } kind || (targetpoint.Alive() ?? Game.LocalRider?.rightHand.Alive()) is not { } target)
            return;

        Replace(kind.resourceType);
        var counter = Interface.AddChild(framework.uiRoot, template).Get<ResourceOverlayEmissionBehaviour>()!;
        counter.minusAmountBefore |= isGivenAlready;
        counter.SetSupply(supply);
        counter.SetFollowTarget(target);
        // Compares targets, so the target must be set before. The counter may join the list only
        // afterwards: it would find itself there and raise its place for ever.
        counter.StandBeside(allActiveSupplyUI);
        allActiveSupplyUI.Add(counter);
        if (toCount < 0)
        {
            counter.SetCounter(toCount);
            counter.LossEmissionSequence();
            SoundManager.Instance?.PlayResourcesDecreasingCounter();
        }
        else
        {
            counter.SetCounter(0);
            counter.StartEffects(toCount);
            SoundManager.Instance?.PlayResourcesIncreasingCounter();
        }
    }

    /// <summary>
    /// The first pair with this supply wins. Supplies without a pair share the default template and
    /// therefore its type, so a counter for one replaces that of another.
    /// </summary>
    public Template GetPrefabFromLookup(Supply supply)
    {
        foreach (var pair in emissionLookup)
            if (pair.key == supply) return pair.value;

        Debug.Log($"Using Default Collect Overlay for : {supply.AssetName}");
        return defaultPrefab;
    }

    protected override void OnCreated() => live.Value = this;

    static void Replace(ResourceOverlayTypes type)
    {
        if (allActiveSupplyUI.Find(counter => counter.resourceType == type) is not { } before) return;

        // Removed at once, so that its place is free for the new counter whenever the destruction
        // takes effect.
        allActiveSupplyUI.Remove(before);
        Objects.Destroy(before.Object);
    }
}
