/*
 * Polls each tick whether the survival interface should exist. In a survival room it is created
 * once the local rider has a dinosaur with a SurvivalPlayer, and outside one it is destroyed.
 */
namespace PexloGames;

/// <summary>Creates the interface for survival while the player has a dinosaur there.</summary>
public sealed class SurvivalUIBuilder : Component
{
    public Template survivalUIPrefab = null!;
    public SceneObject survivalUIParent = null!;
    public SurvivalLeaderUI survivalLeaderUIparent = null!;
    public PostSurvivalUI postSurvivalUI = null!;

    /// <summary>
    /// Reads as null once the interface is destroyed, so that the next survival room gets a new
    /// one.
    /// </summary>
    SurvivalUI? survivalUI { get => field.Alive(); set; }

    protected override void Tick()
    {
        if (!NetworkRoomInfo.IsSurvivalRoom)
        {
            if (survivalUI is { } old) Objects.Destroy(old.Object);
            return;
        }
        // Without a dinosaur nothing is created, but an interface that exists already stays.
        if (Game.LocalRider is not { MountedDino: not null } rider || rider.CurrentBattleEntity.SurvivalPlayer is not { } player) return;

        survivalUI ??= Interface.AddChild(survivalUIParent, survivalUIPrefab).Get<SurvivalUI>();
        // True for a new interface, whose currentPlayer is still null, and when the rider's
        // SurvivalPlayer has changed. The same interface is then bound to the new one.
        if (survivalUI!.currentPlayer != player) survivalUI.Initialise(player, survivalLeaderUIparent, postSurvivalUI);
    }
}
