namespace PexloGames;

/// <summary>Shows names over the other riders in story rooms.</summary>
[Order(Created = -60)]
public sealed class PlayerNameManager : Component
{
    const float aboveHead = 0.33f;

    static readonly PerGame<PlayerNameManager?> live = new(() => null);

    public Template nameOverlayPrefab = null!;

    readonly Dictionary<Rider, PlayerNameOverlay> riderOverlays = [];
    bool showingNameOverlays = true;

    public static PlayerNameManager? Instance => live.Value.Alive();

    static UIOverlayDisplayer? Displayer => MainSceneUIManager.Instance?.uiOverlayDisplayer.Alive();

    public PlayerNameOverlay? SetupRiderNameOvelay(Rider rider)
    {
        if (!NetworkRoomInfo.IsStoryRoom || Displayer is not { } displayer || rider.netView is not { Owner: { } owner }) return null;

        var follower = displayer.SpawnUIOverlayForTransform(rider.trackingPoints.Get(Point.Head), nameOverlayPrefab, null, aboveHead);
        follower.SetOffsetY(aboveHead);
        follower.SetOffsetZ(0);

        var overlay = follower.Object.Get<PlayerNameOverlay>()!;
        overlay.SetName(owner.Name);
        overlay.SetRank(RiderNetworking.RankOf(owner));

        if (riderOverlays.ContainsKey(rider)) Debug.Log($"Duplicate name overlay for {owner.Name} created");
        riderOverlays[rider] = overlay;
        ToggleOverlay(overlay, showingNameOverlays, displayer.showingOverlays);
        return overlay;
    }

    public static void ToggleOverlay(PlayerNameOverlay? nameOverlay, bool show, bool displayerShowingOverlays)
    {
        if (nameOverlay.Alive() is not { } overlay) return;

        overlay.Object.ActiveSelf = show && displayerShowingOverlays;
        overlay.Enabled = show;
    }

    public void TogglePlayerOverlayVisibility(bool show)
    {
        foreach (var overlay in riderOverlays.Values) ToggleOverlay(overlay, show, Displayer is { showingOverlays: true });
        showingNameOverlays = show;
    }

    /// <summary>Forgets the overlay, which is destroyed with its rider. The rider may have lost his network view by then.</summary>
    public void RemoveOverlay(Rider rider) => riderOverlays.Remove(rider);

    protected override void OnCreated()
    {
        if (!live.Claim(this)) Objects.Destroy(Object);
    }
}
