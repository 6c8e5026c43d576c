namespace PexloGames;

/// <summary>
/// Keeps the player's waiting mount out of the picture while he is on foot. The camera moves and turns to the side, and the mount
/// becomes transparent if that is not enough.
/// </summary>
sealed class PastOwnDino
{
    const float reach = 5, largeRadius = 1.2f, secondsAside = 0.35f;
    const float stepAside = 0.34f, turnAwayDegrees = 16, shareInCompany = 0.5f;

    /// <summary>
    /// So far aside the view already comes when he gets off. It goes past the mount in one way, and turns when he is down: until then he is to be seen
    /// up there.
    /// </summary>
    const float stepOnWay = 0.13f;

    const float mostDither = 0.75f, frillRoom = 0.3f, roomToComeBack = 0.6f, bodyHeight = 1.2f;

    /// <summary>How far the way to him has to be free. Right beside him it hides nothing.</summary>
    const float partOfWay = 0.9f;

    /// <summary>Seconds between two looks at its skin, and how close to the line of sight that may come: further away if it has vanished already.</summary>
    const double secondsBetweenLooks = 0.2;
    const float shoulders = 0.25f, elbowRoom = 0.5f;

    /// <summary>While somebody talks or is tamed, as a share of the picture's width.</summary>
    const float mostOfPicture = 0.3f;

    /// <summary>How long before the camera would look at him through it the mount gives way.</summary>
    const float secondsAhead = 0.35f;

    /// <summary>How far the camera is from the mount when it begins to vanish, and when it is gone, because it would lie over the whole picture like a veil.</summary>
    const float vanishingFrom = 3, vanishedAt = 1;

    /// <summary>How far the camera keeps away from it on the way from the saddle, and how close to its skin it may come later.</summary>
    const float roomOnWay = 0.9f, roomOnFoot = 0.4f;

    readonly EyeAhead ahead = new();
    float aside, speedAside, turned, speedTurning;

    /// <summary>How much of the mount has vanished.</summary>
    float share;

    double lookedAt = double.NegativeInfinity;
    bool covers;

    /// <summary>How far the view is moved to the right in this frame, in radii of its orbit, and turned to the right, in degrees.</summary>
    /// <param name="isAlone">Nobody talks, fights or is tamed, and nothing is to be gathered, which needs its part of the picture too.</param>
    public (float Aside, float Turned) Follow(Rider rider, SceneObject eye, bool isAlone)
    {
        float wanted = 0;
        if ((rider.MountedDino ?? rider.lastMountedDino) is { } own) ahead.Follow(eye, own);
        if (rider is { MountedDino: null, lastMountedDino: { Object.IsActive: true } dino })
            wanted = Beside(Footprint.Of(dino.Object), rider, eye.Right) * (isAlone ? 1 : shareInCompany);
        if (rider is { mountingController.IsGettingOff: true, MountedDino.Object: var left })
            (aside, speedAside) = (Beside(Footprint.Of(left), rider, rider.Object.Right) * stepOnWay, 0); // his own view is not shown yet
        else aside = Numbers.Smooth(aside, wanted * stepAside, ref speedAside, secondsAside, Time.Delta);
        turned = Numbers.Smooth(turned, wanted * turnAwayDegrees, ref speedTurning, secondsAside, Time.Delta);
        return (RiderCameras.Breadth * aside, RiderCameras.Breadth * turned);
    }

    /// <summary>How much of his mount is beside him in the picture. It is negative on the right.</summary>
    static float Beside(in Footprint ground, Rider rider, Vector3 right)
    {
        float close = 1 - Numbers.Share(1, reach, ground.DistanceTo(rider.Object.Position));
        return MathF.Min(1, ground.Radius / largeRadius) * close * Math.Clamp(Vector3.Dot(rider.Object.Position - ground.Middle, right) / ground.Radius, -1, 1);
    }

    /// <summary>How high the camera has to be at a place to pass over a dinosaur there.</summary>
    public static float HeightOver(Dino dino, Vector3 place)
    {
        float height = float.NegativeInfinity;
        if (Footprint.TailOf(dino.Object) is { } tail && tail.DistanceTo(place) < roomOnWay) height = tail.Middle.Y + roomOnWay;
        if (Footprint.Of(dino.Object).DistanceTo(place) < roomOnWay) height = MathF.Max(height, dino.saddleNode.Position.Y + roomOnWay);
        return height;
    }

    /// <summary>Lets his waiting mount give way.</summary>
    public void ClearPicture(Rider rider, SceneObject eye, bool isNewView)
    {
        if (isNewView) lookedAt = double.NegativeInfinity;
        if (IsHisView && rider is { MountedDino: { } climbed, isInTransition: true })
        {
            Dither.StayWhole(climbed.Object); // the view passes over it
            Dither.StayWhole(rider.baseModelRef); // he hangs on it already
        }
        if (rider is not { MountedDino: null, lastMountedDino: { Object.IsActive: true } dino }) return;

        share = Dither.ShareOf(dino.Object);
        Dither.GiveWay(dino.Object, ShareInWay(dino, rider, eye));
    }

    /// <summary>How much of it has to vanish.</summary>
    float ShareInWay(Dino dino, Rider rider, SceneObject eye)
    {
        if (!IsHisView) return HidesFilm(dino, eye.Position) ? 1 : 0;
        if (HearsSomebody(rider)) return FillsTalk(dino, rider, eye) ? 1 : 0;
        if (IsTaming && share > 0 && FillsPicture(dino, eye)) return 1; // it steps aside, and comes back only there
        if (!Hides(dino, rider, eye.Position + ahead.WayIn(secondsAhead))) return 0;
        return IsTaming ? 1 : Numbers.Lerp(mostDither, 1, Veil(Footprint.Of(dino.Object), eye));
    }

    /// <summary>1 if it is so near that the rest of it would lie over the whole picture.</summary>
    static float Veil(in Footprint ground, SceneObject eye) => 1 - Numbers.Share(vanishedAt, vanishingFrom, ground.DistanceTo(eye.Position));

    /// <summary>A wild dinosaur that comes to him is seen as it is, and not through half of another one.</summary>
    static bool IsTaming => TamingStateMachine.instance is { IsRunning: true };

    /// <summary>True in views that the player controls. Films choose their own picture.</summary>
    public static bool IsHisView => PlayerScreen.Instance is null || PlayerScreen.IsPlayerActing;

    /// <summary>True also if he only stands there until somebody speaks, as after a film, or his mount would vanish during the first words.</summary>
    static bool HearsSomebody(Rider rider) =>
        DialogueManager.Instance is { IsRunning: true } || QuestDialogueHandler.IsAskingSoon && !rider.joyPawn.IsSteered && !rider.IsFighting;

    /// <summary>
    /// True if it takes much of the picture while somebody talks. Then it vanishes until all is said, because half of it would still lie over
    /// everything.
    /// </summary>
    bool FillsTalk(Dino dino, Rider rider, SceneObject eye) =>
        share > 0 || FillsPicture(dino, eye) || Hides(dino, rider, eye.Position);

    static bool FillsPicture(Dino dino, SceneObject eye) =>
        WalkingView.ShareOfPicture(dino.Object, eye.Position, (eye.Forward with { Y = 0 }).Normalised()) > mostOfPicture;

    /// <summary>True if it stands before what a short film shows, or too near its camera. It stays away until the film is over.</summary>
    bool HidesFilm(Dino dino, Vector3 eye)
    {
        const float roomToEye = 2;

        if (GameManager.Instance?.cutsceneSequenceManager.Alive()?.Shown is not { } shown || shown.GetAbove<Dino>() == dino) return false;
        return share > 0 || Footprint.Of(dino.Object).DistanceTo(eye) < roomToEye || StandsBefore(dino, shown.Position - Vector3.UnitY * bodyHeight, eye);
    }

    /// <summary>
    /// What has vanished comes back only when it has been clear of the picture for a while, with its tail too: it would flicker while it breathes, or
    /// sweep across him on its way aside.
    /// </summary>
    bool Hides(Dino dino, Rider rider, Vector3 eye)
    {
        const float walks = 0.3f, walksPast = 3;

        bool isStillLeaving = share > 0 && dino.animator.GetFloat(AnimationManager.VELY) > walks;
        return (isStillLeaving || StandsBefore(dino, rider.Object.Position, eye)) && Covers(dino, rider.Object.Position, eye)
            || eye.Y < HeightOver(dino, eye) && dino.dinoMeshRenderer is { } body && Skin.IsNear(body, eye, eye, roomOnFoot)
            || isStillLeaving && Footprint.Of(dino.Object).DistanceTo(eye) < walksPast
            || TamingStateMachine.instance is { IsRunning: true, dino: { } wild } && StandsBeforeAnyPartOf(Footprint.Of(wild.Object));

        bool StandsBeforeAnyPartOf(in Footprint body) =>
            StandsBefore(dino, body.Middle, eye) || StandsBefore(dino, body.Middle + body.Spine, eye) || StandsBefore(dino, body.Middle - body.Spine, eye);
    }

    /// <summary>False if it only stands close beside the line of sight, because he would miss a dinosaur that hides nothing. The camera may be in it.</summary>
    bool Covers(Dino dino, Vector3 seen, Vector3 eye)
    {
        if (Time.RealSinceStart < lookedAt + secondsBetweenLooks) return covers;

        lookedAt = Time.RealSinceStart;
        var way = seen + Vector3.UnitY * bodyHeight - eye;
        return covers = Footprint.Of(dino.Object).DistanceTo(eye) < 0
            || dino.dinoMeshRenderer is { } body && Skin.DistanceTo(body, new(eye, way.Normalised()), share > 0 ? elbowRoom : shoulders) < way.Length();
    }

    bool StandsBefore(Dino dino, Vector3 seen, Vector3 eye) => Footprint.Of(dino.Object).StandsBetween(eye,
        Vector3.Lerp(eye, seen + Vector3.UnitY * bodyHeight, partOfWay), dino.dinoMeshRenderer?.Bounds.Max.Y ?? 0, share > 0 ? roomToComeBack : frillRoom);
}
