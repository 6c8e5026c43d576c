/*
 * Passes a lock on to the targetting controller, the joyPawn and the camera group, and on release
 * clears the latter two.
 */
namespace PexloGames;

/// <summary>Keeps the player facing an enemy, which the camera then shows too.</summary>
public sealed class RiderLockOn(Rider rider)
{
    /// <summary>
    /// Set only if this lock added the enemy to the group, so LockOff leaves other members in.
    /// </summary>
    SceneObject? watched { get => field.Alive(); set; }

    public bool lockedOn { get; private set; }

    public void LockOnTarget(ITargettable target)
    {
        // Otherwise a second lock would overwrite watched and leave the former enemy in the camera
        // group.
        LockOff();
        rider.riderTargettingController.OnLockOn(target);
        rider.joyPawn.SetLockOnTarget(target.Transform);
        lockedOn = true;
        if (GameCamera.Instance?.lookatGroup is not { } group || group.Find(target.Transform) >= 0) return;

        watched = target.Transform;
        group.Add(watched, weight: 1, radius: 1);
    }

    public void LockOff()
    {
        // RiderTargettingController calls this every frame while he has no living fighter.
        if (!lockedOn) return;

        if (watched is { } enemy) GameCamera.Instance?.lookatGroup.Remove(enemy);
        watched = null;
        rider.joyPawn.SetLockOnTarget(null);
        lockedOn = false;
    }
}
