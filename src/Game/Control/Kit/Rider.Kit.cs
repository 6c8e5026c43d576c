namespace PexloGames;

public partial class Rider
{
    /// <summary>The player property that contains the rank.</summary>
    public static string NET_PROPERTY_RANK => RiderNetworking.NET_PROPERTY_RANK;

    public Signal OnFollowingDinoChanged => riderLeadController.OnFollowingDinoChanged;

    public Signal battleEntityChanged => riderCombat.battleEntityChanged;

    public Vector3 mountOffset => mountingController.mountOffset;
    public TargetFinder? targetFinder => riderTargettingController.targetFinder.Alive();
    public TargetFinder? currentTargetFinder => riderTargettingController.currentTargetFinder.Alive();

    /// <summary>Tells only this player that the rider is mounted.</summary>
    public void MountInstant(Dino dinoToMount, NetPlayer player) => mountingController.MountInstant(dinoToMount, player);

    public void LeadDino(Dino? dino) => riderLeadController.LeadDino(dino);

    /// <summary>The current action of the main button.</summary>
    public Action? GetMainAction() => riderActionUI?.mainActionButton.actionOnPressed;

    public void ToggleLead(Dino dino) => riderLeadController.ToggleLead(dino);
}
