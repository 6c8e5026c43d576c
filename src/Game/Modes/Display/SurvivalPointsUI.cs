/*
 * Shows a player's points over his dinosaur, hidden until Initialize has supplied the player and
 * Tick finds a survival room. Tick then switches the display, rewrites changed points and sets the
 * transparency. The local player's own points stay hidden.
 */
namespace PexloGames;

/// <summary>The points over another player's dinosaur.</summary>
public sealed class SurvivalPointsUI : Component
{
    const float hiddenAlpha = 0.5f;

    public Label pointsLabel = null!;
    public Widget pointsUIParent = null!;

    UIFollowDistance? uiFollowTarget;
    /// <summary>
    /// The points last written, so that Tick sets the text only when they differ.
    /// </summary>
    int pointCache = -1;

    SurvivalPlayer? targetSurvivalPlayer { get => field.Alive(); set; }

    public void Initialize(SurvivalPlayer player)
    {
        targetSurvivalPlayer = player;
        uiFollowTarget = Object.Get<UIFollowDistance>();
        Write(player.points);
    }

    public void SetVisible(bool on) => pointsUIParent.Object.ActiveSelf = on;

    protected override void OnCreated() => SetVisible(false);

    protected override void Tick()
    {
        // Also covers a player who is gone, since the property returns null once he isn't alive.
        if (targetSurvivalPlayer is not { } player) return;

        bool isShown = NetworkRoomInfo.IsSurvivalRoom && !player.IsLocalPlayer;
        SetVisible(isShown);
        if (!isShown) return;

        if (pointCache != player.points) Write(player.points);
        // Fully transparent without a follow target inside the viewport, opaque for a visible
        // player, and half transparent for one who is on screen but not visible.
        pointsUIParent.alpha = uiFollowTarget.Alive() is not { TargetInsideViewport: true } ? 0 : player.IsVisible() ? 1 : hiddenAlpha;
    }

    void Write(int points)
    {
        pointCache = points;
        pointsLabel.text = Terms.Number(points);
    }
}
