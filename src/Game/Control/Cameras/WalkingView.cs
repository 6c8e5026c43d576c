namespace PexloGames;

/// <summary>Turns the view of a player on foot to what matters most: who talks, what he works on, where he goes, or what he could do here.</summary>
sealed class WalkingView
{
    /// <summary>
    /// The angles beside the direction of the view at which what the player works on is visible, a dinosaur, which is larger, and a hurt one, which
    /// comes no nearer.
    /// </summary>
    const float besideWork = 90, besideAnimal = 22, besidePatient = 45;
    const float secondsOfChoice = 1;

    /// <summary>Degrees per second, for each second.</summary>
    const float speedingUp = 240, slowingDown = 600;

    SceneObject eye = null!;
    SceneObject? chosenFor;
    bool isTurningToTalk;
    float sinceRide = float.PositiveInfinity, sinceChoice = float.PositiveInfinity, aside;
    float speed, wantedSpeed; // degrees per second

    /// <summary>How far beside the direction of the view something may be, in degrees, so that the player sees all of it.</summary>
    public static float MostAside(SceneObject seen) =>
        seen.Get<TargettableDino>() is not null ? besideAnimal : seen.Get<InjuredDino>() is not null ? besidePatient : besideWork;

    /// <param name="enemy">Whoever fights with the player.</param>
    /// <param name="isLeftAlone">The player has not turned the view himself.</param>
    public void Follow(CameraAxis axis, Rider rider, SceneObject eye, SceneObject? enemy, bool isTaming, bool isLeftAlone)
    {
        this.eye = eye;
        bool isWalking = rider.MountedDino is null;
        sinceRide = isWalking ? sinceRide + Time.Delta : 0;
        sinceChoice += Time.Delta;
        wantedSpeed = 0;
        if (isWalking && isLeftAlone && PastOwnDino.IsHisView) Choose(rider, enemy, isTaming); // the camera of a film looks elsewhere
        else speed = 0;
        float delta = isTaming ? Time.RealDelta : Time.Delta; // the first lesson stops the time before the animal is in the picture
        speed = Numbers.Toward(speed, wantedSpeed, (MathF.Abs(wantedSpeed) > MathF.Abs(speed) ? speedingUp : slowingDown) * delta);
        axis.Move(speed * delta);
    }

    void Choose(Rider rider, SceneObject? enemy, bool isTaming)
    {
        if (DialogueManager.Instance is { IsRunning: true }) LookAtWhoTalks(rider);
        else if (rider.targetActionAI.target is CraftingResource thing) LookAt(thing.Object, rider);
        else if (isTaming)
        {
            if (TamingStateMachine.instance?.dino is { } wild) LookAtTamed(wild);
        }
        else if (rider.joyPawn.IsSteered) LookWhereHeGoes(rider);
        else if (enemy.Alive() is { } attacker) LookAt(attacker, rider);
        else LookAtTarget(rider);
    }

    /// <summary>
    /// Keeps body and head of whom he tames in the picture. If he stands so near that there is no room for both, the head comes first.
    /// </summary>
    void LookAtTamed(Dino wild)
    {
        const float besideBody = 24, besideHead = 19, degreesPerSecond = 90, softFrom = 30;

        float body = AngleTo(wild.Object), head = wild.battleEntity?.RigPoint(Point.Head).Alive() is { } brow ? AngleTo(brow) : body;
        float offBody = besideBody * RiderCameras.Breadth, offHead = besideHead * RiderCameras.Breadth;
        float turn = Math.Clamp(Math.Clamp(0, body - offBody, body + offBody), head - offHead, head + offHead);
        wantedSpeed = degreesPerSecond * Math.Clamp(turn / softFrom, -1, 1);

        float AngleTo(SceneObject part) => Numbers.AngleAbout(eye.Forward with { Y = 0 }, (part.Position - eye.Position) with { Y = 0 }, Vector3.UnitY);
    }

    /// <summary>Turns the view slowly when the player runs sideways.</summary>
    void LookWhereHeGoes(Rider rider)
    {
        const float degreesPerSecond = 50;

        var (looks, goes) = (eye.Forward with { Y = 0 }, rider.riderAnim.Object.Forward with { Y = 0 });
        wantedSpeed = degreesPerSecond * MathF.Sin(Numbers.AngleAbout(looks, goes, Vector3.UnitY) * MathF.PI / 180);
    }

    /// <summary>Turns to a dinosaur that the player could tame, and to anything else for which he has just got off. His mount may hide them.</summary>
    void LookAtTarget(Rider rider)
    {
        const float secondsAfterRide = 2;

        if (rider.riderTargettingController.currentTargettable.Alive() is not { } target) return;

        if (target is TargettableDino || sinceRide < secondsAfterRide) LookAt(target.Object, rider);
    }

    /// <summary>
    /// Turns the view so that something is in the picture, and not between the player and the camera. His waiting mount may take as little
    /// of the picture as possible.
    /// </summary>
    void LookAt(SceneObject seen, Rider rider)
    {
        const float degreesPerSecond = 120, softFrom = 30, leastTurn = 3;

        var way = (seen.Position - rider.Object.Position) with { Y = 0 };
        float angle = Numbers.AngleAbout(eye.Forward with { Y = 0 }, way, Vector3.UnitY), most = MostAside(seen);
        if (rider.lastMountedDino is not { Object.IsActive: true } mount) aside = Math.Clamp(angle, -most, most);
        else if (seen != chosenFor || speed == 0 && sinceChoice > secondsOfChoice)
            (aside, chosenFor, sinceChoice) = (BestAside(way, angle, most, rider, mount), seen, 0);
        float turn = MathF.IEEERemainder(angle - aside, 360);
        if (MathF.Abs(turn) > leastTurn) wantedSpeed = degreesPerSecond * Math.Clamp(turn / softFrom, -1, 1);
    }

    /// <summary>
    /// The angle between the view and the way to something at which the mount takes least of the picture. The camera may take the longer way there,
    /// or it would pass through the mount. Beside a hurt one the mount does not count: it is leaving, and the view would turn again.
    /// </summary>
    float BestAside(Vector3 way, float now, float most, Rider rider, Dino mount)
    {
        const float farthest = 165, coarse = 15, behindHim = 20; // degrees
        const float fine = 0.25f; // as a share of how far aside it may be
        const float room = 0.3f; // beside the line of sight
        const float costOfTurn = 0.4f, costOfPassing = 1, costOfHiding = 0.3f; // for a quarter of a circle; as a share of the picture

        float step = MathF.Min(coarse, most * fine);
        var (body, tail) = (Footprint.Of(mount.Object), Footprint.TailOf(mount.Object));
        var toHim = (rider.Object.Position - eye.Position) with { Y = 0 };
        bool countsMount = most != besidePatient;
        float back = toHim.Length();
        float him = countsMount ? Numbers.AngleAbout(eye.Forward with { Y = 0 }, toHim, Vector3.UnitY) : 0; // beside a wild one he is not in the middle
        var (best, least) = (now, float.PositiveInfinity);
        for (int side = -1; side <= 1; side += 2)
        {
            float passing = 0;
            for (float turn = 0; turn <= farthest; turn += step)
            {
                float angle = now + side * turn, beside = MathF.Abs(MathF.IEEERemainder(angle, 360));
                var looks = Vector3.Transform(way.Normalised(), Turn.Yaw(-angle));
                Footprint sight = new(rider.Object.Position - looks * (back / 2), looks * (back / 2), room, 0);
                if (countsMount && (sight.GapTo(body, out _) < 0 || tail is { } end && sight.GapTo(end, out _) < 0)) passing = costOfPassing;
                if (beside > most) continue;

                // He would stand before an animal; what he works on lies at his feet.
                float hiding = most < besideWork ? costOfHiding * MathF.Max(0, 1 - MathF.Abs(MathF.IEEERemainder(angle - him, 360)) / behindHim) : 0;
                float cost = passing + hiding + costOfTurn * turn / 90;
                if (countsMount) cost += ShareOfPicture(body, rider.Object.Position - looks * back, looks);
                if (cost < least) (best, least) = (angle, cost);
            }
        }
        return best;
    }

    /// <summary>The share of the picture's width that an animal takes with its tail, from 0 to 1.</summary>
    public static float ShareOfPicture(SceneObject animal, Vector3 from, Vector3 looks)
    {
        float tail = Footprint.TailOf(animal) is { } end ? ShareOfPicture(end, from, looks) : 0;
        return MathF.Min(1, tail + ShareOfPicture(Footprint.Of(animal), from, looks));
    }

    static float ShareOfPicture(in Footprint body, Vector3 from, Vector3 looks)
    {
        const float halfPicture = 40;
        const int corners = 8, parts = 4; // of half its length: one end may be behind the camera

        var (left, right) = (halfPicture, -halfPicture);
        for (int along = -parts; along <= parts; along++)
            for (int i = 0; i < corners; i++)
            {
                var skin = body.Middle + body.Spine * along / parts + Vector3.Transform(Vector3.UnitZ * body.Radius, Turn.Yaw(360f / corners * i));
                float angle = Numbers.AngleAbout(looks, (skin - from) with { Y = 0 }, Vector3.UnitY);
                if (MathF.Abs(angle) < 90) (left, right) = (MathF.Min(left, angle), MathF.Max(right, angle));
            }
        return MathF.Max(0, MathF.Min(right, halfPicture) - MathF.Max(left, -halfPicture)) / (2 * halfPicture);
    }

    /// <summary>Turns the view to the nearest person of the story if none is visible.</summary>
    void LookAtWhoTalks(Rider rider)
    {
        const float near = 16, degreesInPicture = 28, centralDegrees = 12, degreesPerSecond = 70;

        var (looks, nearest, least) = (eye.Forward with { Y = 0 }, near, 0f);
        for (int i = 0; i < NPC.All.Count; i++)
        {
            if (NPC.All[i].Alive() is not { isOfStory: true, Stands: true, Object.Position: var place }) continue;

            var way = (place - rider.Object.Position) with { Y = 0 };
            if (way.Length() >= near) continue;

            float angle = Numbers.AngleAbout(looks, way, Vector3.UnitY);
            if (MathF.Abs(angle) < (isTurningToTalk ? centralDegrees : degreesInPicture))
            {
                isTurningToTalk = false;
                return;
            }
            if (way.Length() < nearest) (nearest, least) = (way.Length(), angle);
        }
        isTurningToTalk = least != 0;
        wantedSpeed = Math.Clamp(least, -1, 1) * degreesPerSecond;
    }
}
