/*
 * Adds the left inset of the safe area to the horizontal offset of the left-side anchors below
 * root. OnStarted collects the anchors and adjusts them unless SafeArea is turned off. After that,
 * Tick compares the number of anchors with the collected list and, if it differs, resets, collects
 * and adjusts again.
 */
namespace PexloGames;

/// <summary>Moves widgets at the left edge of the screen inward, out of the screen's cut-out.</summary>
public sealed class AdjustUIAnchorsToSafeArea : Component
{
    public SceneObject? root;

    readonly Dictionary<EdgeAnchor, float> oldAnchorOffsetsX = [];
    List<EdgeAnchor> allAnchors = [];
    Rect targetRect = SafeArea.Whole;

    public bool AreAnchorsAdjusted { get; set; }

    public void AdjustAnchors()
    {
        if (targetRect == SafeArea.Whole) return;

        foreach (var anchor in LeftAnchors)
        {
            // Keeps the first offset only. With an offset of 0.02 and an inset of 0.05 the anchor
            // moves to 0.07, and 0.02 stays stored for the reset. Adjusting again needs a reset
            // first, or the inset is added twice.
            oldAnchorOffsetsX.TryAdd(anchor, anchor.relativeOffset.X);
            anchor.relativeOffset.X += targetRect.X;
        }
        AreAnchorsAdjusted = true;
        StoryUI.instance?.MakeNarrow(AspectWidgetResizer.GetCurrentAspect() == AspectRatio.Aspect16by9);
    }

    public void ResetAnchorAdjustment()
    {
        foreach (var anchor in LeftAnchors)
            if (oldAnchorOffsetsX.TryGetValue(anchor, out float before)) anchor.relativeOffset.X = before;
        AreAnchorsAdjusted = false;
        StoryUI.instance?.MakeNarrow(false);
    }

    public void ResetAndReadjustAnchors()
    {
        // Has to come first, while the anchors still carry the inset.
        ResetAnchorAdjustment();
        CollectAnchors();
        AdjustAnchors();
    }

    protected override void OnStarted()
    {
        if (root.Alive() is null)
        {
            Debug.Log("No UIRoot has been set! Exiting early", this);
            return;
        }
        CollectAnchors();
        // If no area is found, targetRect stays Whole and AdjustAnchors does nothing.
        targetRect = SafeArea.Find() ?? targetRect;
        if (!SafeArea.IsTurnedOff) AdjustAnchors();
    }

    /// <summary>Parts of the interface may have been created again.</summary>
    protected override void Tick()
    {
        if (AreAnchorsAdjusted && AllAnchors.Count() != allAnchors.Count) ResetAndReadjustAnchors();
    }

    IEnumerable<EdgeAnchor> AllAnchors => root.Alive()?.GetAllBelow<EdgeAnchor>(alsoInactive: true) ?? [];

    /// <summary>
    /// The sides form one pattern, so the IsAlive check applies to all three.
    /// </summary>
    IEnumerable<EdgeAnchor> LeftAnchors => allAnchors.Where(static anchor => anchor.IsAlive && anchor.side is Side.BottomLeft or Side.Left or Side.TopLeft);

    void CollectAnchors() => allAnchors = [.. AllAnchors];
}
