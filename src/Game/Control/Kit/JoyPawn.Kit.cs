/*
 * Adds shortcuts for turning to an object and changing the move mode, and repeats two flight
 * constants.
 */
namespace PexloGames;

public partial class JoyPawn
{
    public const float landingSpeed = JoypawnFlyingMovement.landingSpeed, maxFlyingHeight = JoypawnFlyingMovement.maxFlyingHeight;

    public void RotateTowardsTarget(SceneObject target) => RotateTowardsTarget(target.Position);

    [ByName] public void SwapToTapMoveMode() => ChangeMoveMode(MoveMode.Tap);

    /// <summary>
    /// The first case that fits wins. Tank needs a mounted dinosaur, or else becomes Directional.
    /// If both modes are equal, Tap gives way to Flying or Directional, and any other to Tap.
    /// </summary>
    [ByName]
    public void SwapToPreviousMoveMode() => ChangeMoveMode((PreviousMoveMode, moveMode) switch
    {
        (MoveMode.Tank, _) => Game.CurrentMountedDino is null ? MoveMode.Directional : MoveMode.Tank,
        var (before, now) when before != now => before,
        (MoveMode.Tap, _) => isFlying ? MoveMode.Flying : MoveMode.Directional,
        _ => MoveMode.Tap,
    });
}
