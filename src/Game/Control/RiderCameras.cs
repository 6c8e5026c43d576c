namespace PexloGames;

/// <summary>The cameras that follow the player: on foot, in the saddle, and in a fight with an enemy that he has locked on.</summary>
public sealed class RiderCameras : Component
{
    /// <summary>Chooses its child by what the rider does.</summary>
    public StateDrivenCamera RiderStateBlender = null!;

    /// <summary>Its children: the usual view from the saddle, a spare one, and the one for an enemy that is locked on.</summary>
    public MixingCamera MountedStateBlender = null!;

    /// <summary>Takes over the settings of the mounted dinosaur.</summary>
    public FreeLookCamera groundFreeLookCam = null!;

    /// <summary>Swings back behind the dinosaur.</summary>
    public FreeLookCamera mountedFreeCam = null!;

    public FreeLookCamera walkingFreeCam = null!;

    /// <summary>Is turned along with whichever camera is live.</summary>
    public FreeLookCamera playerLookCam = null!;

    /// <summary>Sees both fighters from the side.</summary>
    public VirtualCamera fightCam = null!;

    /// <summary>Where it stands, in distances of the usual view from the saddle.</summary>
    public Vector3 fightOffset;

    /// <summary>How much of the view is that of a fight, 0 to 1.</summary>
    public float FightShare => MountedStateBlender.weights[2];

    /// <summary>From now on they follow him, and look at the group around him.</summary>
    public void Follow(Rider rider, TargetGroup group)
    {
        RiderStateBlender.animatedTarget = rider.riderAnim;
        foreach (var camera in RiderStateBlender.Object.GetAllBelow<VirtualCamera>(alsoInactive: true))
            (camera.follow, camera.lookAt) = (rider.Object, group.Object);
    }

    /// <summary>The fights of a larger dinosaur are seen from farther away.</summary>
    public void FitFightTo(GroundFollowCamSettings mount) =>
        (fightCam.followOffset, fightCam.lookOffset) = (fightOffset * mount.MiddleRig.radius, mount.trackedObjectOffset);

    /// <summary>Blends toward the usual view, or toward the enemy.</summary>
    public void Mix(bool isLockedOn, float share)
    {
        var weights = MountedStateBlender.weights;
        weights[0] = Numbers.Lerp(weights[0], isLockedOn ? 0 : 1, share);
        weights[1] = Numbers.Lerp(weights[1], 0, share);
        weights[2] = Numbers.Lerp(weights[2], isLockedOn ? 1 : 0, share);
    }
}
