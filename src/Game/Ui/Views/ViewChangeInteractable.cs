namespace PexloGames;

/// <summary>
/// An object in the world that opens a view when the player clicks it. On foot he has to be near. In a fight, where a click is soon made, it opens
/// nothing, and in matches it does nothing.
/// </summary>
public sealed class ViewChangeInteractable : Component, IRaycastInteractable
{
    public ViewNames viewToChangeTo;

    /// <summary>The rank that the player needs.</summary>
    public int enableLevel;
    public float distanceToAllowInteraction = 24;

    public void OnInteraction()
    {
        if (!Enabled || MainSceneUIManager.Instance is not { } ui || PlayerRank < enableLevel || !NetworkRoomInfo.IsStoryRoom) return;

        if (!PlayerScreen.IsShowingView(ViewNames.Main) && !(PlayerScreen.IsShowingView(ViewNames.Follow) && IsPlayerNear())) return;

        if (!Needs.Peace.RefusePlayer()) ui.ChangeView(viewToChangeTo);
    }

    static int PlayerRank => OversightModel.Instance?.PlayerXpBank.PlayerLevel ?? 0;

    bool IsPlayerNear() => PlayerSpawner.instance?.localPlayerJoyPawn is { } pawn
        && Vector3.DistanceSquared(pawn.Object.Position, Object.Position) <= distanceToAllowInteraction * distanceToAllowInteraction;
}
