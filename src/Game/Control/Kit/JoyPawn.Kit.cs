namespace PexloGames;

public partial class JoyPawn
{
    public const float landingSpeed = JoypawnFlyingMovement.landingSpeed, maxFlyingHeight = JoypawnFlyingMovement.maxFlyingHeight;

    public void RotateTowardsTarget(SceneObject target) => RotateTowardsTarget(target.Position);

    [ByName] public void SwapToTapMoveMode() => ChangeMoveMode(MoveMode.Tap);
}
