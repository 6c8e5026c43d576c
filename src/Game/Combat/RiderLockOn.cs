namespace PexloGames;

/// <summary>Keeps the rider and the camera turned to one target.</summary>
[Unfinished("the camera does not follow the target")]
public sealed class RiderLockOn(Rider rider)
{
    public bool lockedOn { get; private set; }

    public void LockOnTarget(ITargettable target)
    {
        LockOff();
        rider.joyPawn.SetLockOnTarget(target.Transform);
        lockedOn = true;
    }

    public void LockOff()
    {
        if (!lockedOn) return;
        rider.joyPawn.SetLockOnTarget(null);
        lockedOn = false;
    }
}
