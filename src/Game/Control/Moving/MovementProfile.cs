namespace PexloGames;

/// <summary>How fast somebody moves and turns: a rider on foot, or a dinosaur with a rider.</summary>
public sealed class MovementProfile : DataAsset
{
    /// <summary>How quickly the wanted speed is reached, per second.</summary>
    public float characterAcceleration = 3;
    public float groundMoveSpeed = 5;

    /// <summary>Degrees per second, in the saddle and on a way that was tapped.</summary>
    public float tankRotationSpeed = 180;

    /// <summary>The slowest turn on the spot, in degrees per second.</summary>
    public float minTankRotationSpeed = 90;

    /// <summary>Radians per second, on foot.</summary>
    public float directionalRotationSpeed = 10;

    /// <summary>Degrees per second, when somebody else turns the player to a target.</summary>
    public float rotateTowardsTargetSpeed = 160;

    public int maxBackwardsSpeed = 6;
    public int maxStrafeSpeed = 6;

    public bool canFly;
    public bool scaleSpeedWhenRotating;

    public float horizontalflyingTopSpeed = 10;
    public float verticalFlyingTopSpeed = 5;
    public float verticalFlyingAcceleration = 5;
    public float flyingRotationSpeed = 30;
    public float maxFlyingRollDeflection = 20;
}
