namespace PexloGames;

/// <summary>The cameras that follow the player: on foot, mounted, and locked on to an enemy.</summary>
public sealed class RiderCameras : Component
{
    const float usualAspect = 4 / 3f;

    /// <summary>Chooses one of its children by the state of the rider's animator.</summary>
    public StateDrivenCamera RiderStateBlender = null!;

    /// <summary>Its children are the usual view of a mounted player, a spare one, and the one for a locked enemy.</summary>
    public MixingCamera MountedStateBlender = null!;

    /// <summary>Uses the settings of the current mount.</summary>
    public FreeLookCamera groundFreeLookCam = null!;

    /// <summary>Returns to its place behind the mount.</summary>
    public FreeLookCamera mountedFreeCam = null!;

    public FreeLookCamera walkingFreeCam = null!;

    /// <summary>Is turned together with the live camera.</summary>
    public FreeLookCamera playerLookCam = null!;

    /// <summary>Shows both fighters from the side.</summary>
    public VirtualCamera fightCam = null!;

    /// <summary>The place of <see cref="fightCam"/>, as a multiple of the distance that the usual riding camera has.</summary>
    public Vector3 fightOffset;

    /// <summary>The offset of the usual cameras to the right and up while an animal is ahead, as a multiple of their distance.</summary>
    public Vector2 shoulder;

    Vector3 onTheRight;
    float side = 1, wantedSide = 1, crampedFor, shoulderShare;

    /// <summary>How far aside something may be in the picture of a narrow window, as a share of what a usual one has room for.</summary>
    public static float Breadth => MathF.Min(1, (Camera.Main.Alive()?.Aspect ?? 1) / usualAspect);

    /// <summary>Lets all cameras follow the rider and look at the group.</summary>
    public void Follow(Rider rider, TargetGroup group)
    {
        RiderStateBlender.animatedTarget = rider.riderAnim;
        RiderStateBlender.HeightOver = place => (rider.MountedDino ?? rider.lastMountedDino) is { } own ? PastOwnDino.HeightOver(own, place) : float.NegativeInfinity;
        foreach (var camera in RiderStateBlender.Object.GetAllBelow<VirtualCamera>(alsoInactive: true))
            (camera.follow, camera.lookAt) = (rider.Object, group.Object);
    }

    /// <summary>Fights of larger dinosaurs are shown from further away.</summary>
    public void FitFightTo(GroundFollowCamSettings mount)
    {
        fightCam.followOffset = onTheRight = fightOffset * mount.MiddleRig.radius;
        fightCam.lookOffset = mount.trackedObjectOffset;
    }

    /// <summary>
    /// The camera looks over the player's right shoulder, or over the one on whose side a hurt animal lies. If a wall leaves no room there, or if he
    /// has passed the animal, it moves behind him to the other one.
    /// </summary>
    public void ChooseSide(SceneObject player, SceneObject? patient)
    {
        const float crampedRoom = 0.75f, leastGain = 0.2f, patience = 0.7f, secondsToChangeSide = 1.2f, unseenShare = 0.05f, clearlyAside = 1;

        bool isSeen = shoulderShare > unseenShare;
        float patientAside = patient is null ? 0 : Vector3.Dot(player.Right, patient.Position - player.Position);
        if (!isSeen) wantedSide = patientAside < 0 ? -1 : 1;
        float room = RoomAt(player, wantedSide);
        bool isWorse = room < crampedRoom ? RoomAt(player, -wantedSide) > room + leastGain
            : patientAside * wantedSide < -clearlyAside && RoomAt(player, -wantedSide) >= crampedRoom;
        crampedFor = isWorse && isSeen ? crampedFor + Time.Delta : 0;
        if (isWorse && (!isSeen || crampedFor > patience)) (wantedSide, crampedFor) = (-wantedSide, 0);

        float step = isSeen ? 2 * Time.Delta / secondsToChangeSide : 2;
        side += Math.Clamp(wantedSide - side, -step, step);
    }

    /// <param name="view">The direction from which the fight is seen, in degrees to the right of the player's own.</param>
    public void PlaceFight(float view) => fightCam.followOffset = PlaceInFight(view);

    /// <summary>The free share of the way from something in the fight to the camera, from 0 to 1.</summary>
    /// <param name="view">The direction of the view in degrees from +z towards +x.</param>
    /// <param name="seen">A point in the middle of a body.</param>
    /// <param name="of">Whose body it is. It does not hide itself.</param>
    public float RoomTo(Vector3 player, float view, Vector3 seen, SceneObject? of) =>
        RoomAlong(seen, player + PlaceInFight(view) - seen, of);

    /// <param name="onFoot">To the right and up, in radii of the orbit: past what else stands in the way of who walks.</param>
    public void LookOverShoulder(float share, Vector2 onFoot)
    {
        shoulderShare = share;
        mountedFreeCam.shoulder = new Vector2(shoulder.X * MathF.Sin(side * MathF.PI / 2) * Breadth, shoulder.Y) * share;
        walkingFreeCam.shoulder = mountedFreeCam.shoulder + onFoot;
    }

    /// <summary>Blends to the usual view, or to the one with the enemy.</summary>
    public void Mix(bool isLockedOn, float share)
    {
        var weights = MountedStateBlender.weights;
        weights[0] = Numbers.Lerp(weights[0], isLockedOn ? 0 : 1, share);
        weights[1] = Numbers.Lerp(weights[1], 0, share);
        weights[2] = Numbers.Lerp(weights[2], isLockedOn ? 1 : 0, share);
    }

    protected override void OnCreated() => onTheRight = fightOffset * walkingFreeCam.orbits[1].radius;

    /// <summary>Where the camera stands to show a fight in that direction, relative to the player.</summary>
    Vector3 PlaceInFight(float view)
    {
        float back = (onTheRight with { Y = 0 }).Length();
        return Vector3.Transform(new(0, onTheRight.Y, -back), Turn.Yaw(view));
    }

    /// <summary>Relative to the player. 1 is right, -1 left, 0 behind.</summary>
    Vector3 PlaceOnSide(float onSide)
    {
        var (sine, cosine) = MathF.SinCos(onSide * MathF.PI / 2);
        return new(onTheRight.X * sine, onTheRight.Y, onTheRight.Z - onTheRight.X * cosine / 2);
    }

    /// <summary>The free share of the way from the player to the camera on that side, from 0 to 1.</summary>
    float RoomAt(SceneObject player, float onSide)
    {
        var from = Vector3.UnitY * (onTheRight.Y / 2);
        var own = Game.LocalRider?.MountedDino ?? Game.LocalRider?.lastMountedDino;
        var way = Vector3.Transform(PlaceOnSide(onSide), player.Rotation) - from;
        return RoomAlong(player.Position + from, way, own.Alive()?.Object, LockOnController.Instance?.Target);
    }

    /// <summary>The share of a way that is free of walls and animals, from 0 to 1. Those who are excepted don't count.</summary>
    float RoomAlong(Vector3 from, Vector3 way, SceneObject? except, SceneObject? alsoExcept = null)
    {
        float length = way.Length();
        float free = length > 0 && Physics.Ray(from, way / length, out var hit, length, fightCam.hindrances, TriggerRule.Ignore) ? hit.Distance / length : 1;
        return MathF.Min(free, RoomAmongAnimals(from, way, except, alsoExcept));
    }

    static float RoomAmongAnimals(Vector3 from, Vector3 way, SceneObject? except, SceneObject? alsoExcept)
    {
        const int looks = 6;
        const float margin = 0.5f;

        float free = 1;
        for (int i = 0; i < BattleEntity.All.Count; i++)
        {
            var animal = BattleEntity.All[i];
            if (!animal.Object.IsActive || animal.Object == except || animal.Object == alsoExcept) continue;
            if (animal.Dino?.dinoMeshRenderer.Alive() is not { } skin) continue;
            if (Vector3.DistanceSquared(animal.Object.Position, from) > 4 * way.LengthSquared()) continue;

            var ground = Footprint.Of(animal.Object);
            for (int look = 2; look <= looks; look++)
            {
                float share = look / (float)looks;
                var at = from + way * share;
                if (share < free && ground.DistanceTo(at) < margin && at.Y < skin.Bounds.Max.Y) free = share;
            }
        }
        return free;
    }
}
