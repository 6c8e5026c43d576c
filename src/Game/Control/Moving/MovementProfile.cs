namespace PexloGames;

/// <summary>The speeds of a rider on foot or of a mount.</summary>
public sealed partial class MovementProfile : DataAsset
{
    /// <summary>The rate per second at which the wanted speed is reached.</summary>
    public float characterAcceleration = 3;
    public float groundMoveSpeed = 5;

    /// <summary>Degrees per second, while mounted and on a path.</summary>
    public float tankRotationSpeed = 180;

    /// <summary>The slowest turn on the spot, in degrees per second.</summary>
    public float minTankRotationSpeed = 90;

    /// <summary>Radians per second, on foot.</summary>
    public float directionalRotationSpeed = 10;

    /// <summary>Degrees per second, when the game turns the player to a target.</summary>
    public float rotateTowardsTargetSpeed = 160;

    public int maxBackwardsSpeed = 6;
    public int maxStrafeSpeed = 6;

    public bool canFly;
    public bool scaleSpeedWhenRotating;

    public float horizontalflyingTopSpeed = 10;
    public float verticalFlyingTopSpeed = 5;
    public float flyingRotationSpeed = 30;
    public float maxFlyingRollDeflection = 20;
}
