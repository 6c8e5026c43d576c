namespace PexloGames;

public sealed partial class CutsceneSequenceManager
{
    /// <summary>How fast the camera turns to whoever attacks.</summary>
    const float turnsToAttacker = 10;

    /// <summary>A thing that lies on the ground is seen over the grass.</summary>
    const float aboveGround = 0.5f;

    /// <summary>The camera moves from behind the player to the dinosaur that attacks him, which roars.</summary>
    IEnumerator<Wait> BattleStart(Dino attacker, Rider rider)
    {
        const float secondsBehind = 1, secondsToHead = 0.5f, secondsBack = 1;

        TakeOver(rider);
        HideOtherPlayers();
        var hisView = Eye.Forward with { Y = 0 };
        var head = Shown = HeadOf(attacker);
        var (behindPlayer, beforeHead) = PlacesForAttack(attacker, rider);
        var way = new WayAround(rider.Object.Position, Eye.Position, behindPlayer); // straight on, it could pass over the attacker and see only the ground
        float share = 0;
        bool isThere = false;
        Tweens.Sequence().As(Eye)
            .Append(Tweens.To(() => share, on => Eye.Position = way.At(share = on), 1, secondsBehind, Eye)).Append(Eye.MoveTo(beforeHead, secondsToHead))
            .OnUpdate(() =>
            {
                if (!head.IsAlive) return;
                StandAgainst(attacker, rider);
                var wanted = LookPast(rider, head.Position + Vector3.UnitY);
                Eye.Rotation = Quaternion.Lerp(Eye.Rotation, wanted, Math.Min(Time.Delta * turnsToAttacker, 1));
            })
            .OnComplete(() => isThere = true);
        yield return Wait.Until(() => isThere);

        if (attacker.IsAlive)
        {
            foreach (var wait in Roar(attacker, rider)) yield return wait;

            if (attacker.IsAlive && rider.IsAlive) // or he would see an empty meadow if he had looked elsewhere
            {
                var toAttacker = (attacker.Object.Position - rider.Object.Position) with { Y = 0 };
                GameCamera.Instance.TurnView(Numbers.AngleAbout(hisView, toAttacker, Vector3.UnitY));
            }
            cutsceneCamera.Enabled = false; // the game's camera moves back to the player smoothly
        }
        yield return Wait.Seconds(secondsBack);
        GiveBack();
        Finish();
    }

    /// <summary>Where the camera sees the attacker past the player, and then his head.</summary>
    static (Vector3 BehindPlayer, Vector3 BeforeHead) PlacesForAttack(Dino attacker, Rider rider)
    {
        const float distance = 4, degreesAside = 25, breadthOfHead = 0.7f, pastBoth = 1.5f, roomToRoar = 0.6f, highestLift = 4;

        var toMouth = (attacker.foodNode.Alive() ?? attacker.Object).Position - rider.Object.Position;
        var toBody = attacker.Object.Position - rider.Object.Position;
        // With its mouth right above the player, only the body tells where the attacker stands.
        var way = ((toMouth with { Y = 0 }).Length() < distance ? toBody : toMouth).Normalised();
        var aside = Vector3.Cross(way, Vector3.UnitY);
        Vector3[] sides =
        [
            (aside - way) * distance, (-aside - way) * distance, (Vector3.UnitY - way) * distance,
            aside * (distance * pastBoth), -aside * (distance * pastBoth), // if an animal hides the head from behind
            2 * distance * Vector3.UnitY,
        ];
        var head = HeadOf(attacker).Position;
        var freeHead = OverGround(head, 1.5f * breadthOfHead); // or the ground below a low head would hide it from all sides
        var before = head + Vector3.Transform(attacker.Object.Forward, Turn.Yaw(degreesAside));
        var otherwise = IsBehindAnimal(head, OverGround(before + sides[0]), attacker) ? sides[^1] : sides[0];
        var side = sides.Where(one => ShowsHead(before + one))
            .OrderBy(one => one == sides[^1] || IsOnCliff(before + one) || IsMouthBehindMount(before + one, 0)).ThenBy(one => IsMouthBehindMount(before + one, roomToRoar))
            .FirstOrDefault(otherwise);

        // Behind a giant mount the view may need another side than before the one who roars.
        var saddle = (rider.MountedDino?.saddleNode ?? rider.Object).Position;
        float pastMount = 1 + (rider.MountedDino is { } mount ? Footprint.Of(mount.Object).Snout / distance : 0);
        var sideBehind = sides.Prepend(side).FirstOrDefault(one => saddle + one * pastMount is var eye && ShowsHead(eye) && !IsOnCliff(eye), side);
        return (SeeingAllOf(attacker.Object, OverGround(saddle + sideBehind * pastMount)), OverGround(before + side));

        bool ShowsHead(Vector3 eye) => !IsHidden(freeHead, OverGround(eye), breadthOfHead) && !IsBehindAnimal(head, OverGround(eye), attacker);

        bool IsOnCliff(Vector3 eye) => OverGround(eye).Y - eye.Y > highestLift;

        // Whoever touches the mount may show his eyes over it, and roar behind it.
        bool IsMouthBehindMount(Vector3 place, float room) =>
            attacker.foodNode.Alive() is { } mouth && rider.MountedDino?.dinoMeshRenderer is { } skin && OverGround(place) is var eye
                && Skin.DistanceTo(skin, new(eye, (mouth.Position - eye).Normalised()), room) < Vector3.Distance(eye, mouth.Position);
    }

    IEnumerable<Wait> Roar(Dino attacker, Rider rider)
    {
        const float longest = 5;

        var head = HeadOf(attacker);
        bool isOver = false;
        Hear(attacker.OnRoarStarted, Shake);
        Hear(attacker.OnRoarFinished, End);
        try
        {
            attacker.PlayRoar();
            for (float passed = 0; !isOver && passed <= longest; passed += Time.Delta)
            {
                if (head.IsAlive) // at once would be a jerk: until now the camera looked above it
                    Eye.Rotation = Quaternion.Slerp(Eye.Rotation, LookPast(rider, head.Position), Math.Min(Time.Delta * turnsToAttacker, 1));
                StandAgainst(attacker, rider);
                yield return Wait.NextFrame;
            }
        }
        finally // a defeat may take the film's place
        {
            Unhear(attacker.OnRoarStarted, Shake);
            Unhear(attacker.OnRoarFinished, End);
        }

        void Shake() => cameraShake.Alive()?.Generate(Chance.InBall * Chance.Range(0.3f, 1f));
        void End() => isOver = true;
    }

    /// <summary>
    /// The view from the camera to somebody. Whoever sits high on a large mount before it keeps his head in the picture, although the attacker
    /// is small and stands at the mount's feet. If only his body would be seen at the edge, the view turns away from it.
    /// </summary>
    Quaternion LookPast(Rider rider, Vector3 seen)
    {
        const float hat = 0.6f, inPicture = 15, mostUp = 16, atEdge = 30, outOfPicture = 50, soft = 5; // all but the first in degrees

        var look = Turn.Look(seen - Eye.Position);
        if (rider.trackingPoints.Alive()?.Get(Point.Head).Alive() is not { } head) return look;

        var place = Vector3.Transform(head.Position + Vector3.UnitY * hat - Eye.Position, Quaternion.Inverse(look));
        float aside = Degrees(place.X), missing = Degrees(place.Y) - inPicture;
        if (place.Z <= 0 || MathF.Abs(aside) > outOfPicture || missing <= 0) return look;

        if (MathF.Abs(aside) < atEdge) return look * Turn.By(new(-MathF.Min(missing, mostUp), 0, 0));

        return Turn.Yaw((MathF.Abs(aside) - outOfPicture) * MathF.Sign(aside) * Numbers.Share(0, soft, missing)) * look;

        float Degrees(float off) => MathF.Atan2(off, place.Z) * 180 / MathF.PI;
    }

    /// <summary>Or it would walk on through its film, and turn its back on him.</summary>
    static void StandAgainst(Dino attacker, Rider rider)
    {
        if (SpottedSequence.CanAct(attacker) && rider.IsAlive) attacker.AI?.Confront(rider.Object);
    }

    /// <summary>
    /// The camera turns to the target. It stays in its place, unless something hides the target from there, or a dinosaur is far away. The player
    /// goes on looking there, because the talk is about it. While something covers the world, it waits.
    /// </summary>
    IEnumerator<Wait> LookAt(SceneObject target, Rider player)
    {
        const float seconds = 2, turnsPerSecond = 5, secondsToMove = 0.8f, farthestFlight = 20, roomToFly = 0.5f; // or it would rush through trees

        isWaiting = !PlayerScreen.CanShowFilm;
        if (isWaiting) yield return Wait.Until(static () => PlayerScreen.CanShowFilm);
        isWaiting = false;
        if (!target.IsAlive || !player.IsAlive)
        {
            Finish();
            yield break;
        }
        TakeOver(player);
        HideOtherPlayers();
        var seen = target.Get<Dino>() is { } dino ? HeadOf(dino) : target;
        var (from, before) = (Eye.Position, Eye.Forward with { Y = 0 });
        Shown = seen;
        float turn = TurnToSee(target, player, from - player.Object.Position, before);
        GameCamera.Instance.TurnView(turn);
        player.waitingMount.LeavePicture(Vector3.Transform(before.Normalised(), Turn.Yaw(turn)));
        SceneObject[] parts = seen != target && target.Get<EntityRigTracking>() is { } rig
            ? [seen, rig.Get(Point.Center), rig.Get(Point.TailBase), rig.Get(Point.LeftHand), rig.Get(Point.RightFoot)] : [seen];
        if (PlaceToSee(parts, Footprint.Of(target).Length, player) is { } place)
        {
            bool canFly = Vector3.Distance(from, place) < farthestFlight && StaysInPicture(MiddleOf(parts), place) && !IsHidden(place, from, roomToFly)
                && !IsAnimalBetween(from, place, roomToFly, target.Get<Dino>());
            if (canFly) Eye.MoveTo(place, secondsToMove).As(Eye);
            else (Eye.Position, Eye.Rotation, cutsceneCamera.ComesWithin) = (place, Turn.Look(MiddleOf(parts) - place), 0);
        }
        for (float passed = 0; passed < seconds; passed += Time.Delta)
        {
            if (seen.IsAlive) Eye.Rotation = Quaternion.Slerp(Eye.Rotation, Turn.Look(MiddleOf(parts) - Eye.Position), Math.Min(Time.Delta * turnsPerSecond, 1));
            yield return Wait.NextFrame;
        }
        Tweens.Kill(Eye);
        if (Vector3.Distance(from, Eye.Position) > farthestFlight) GameCamera.Instance.riderCameras.Alive()?.RiderStateBlender.ComesWithin = 0;
        GiveBack();
        Finish();
    }

    /// <summary>False if the camera would first have to find it, or fly past it and look back.</summary>
    bool StaysInPicture(Vector3 seen, Vector3 place)
    {
        const float inPicture = 28, mostRound = 50; // degrees
        return Numbers.Angle(Eye.Forward.x0z(), (seen - Eye.Position).x0z()) < inPicture && Numbers.Angle((Eye.Position - seen).x0z(), (place - seen).x0z()) < mostRound;
    }

    /// <summary>
    /// How far the player's view has to go round him, in degrees, so that he still sees the target past himself and his mount. It stays where it
    /// was if that shows enough. His waiting mount, a trunk and whoever talks take as little of the picture as possible.
    /// </summary>
    /// <param name="toEye">From him to his camera, before it is turned.</param>
    static float TurnToSee(SceneObject target, Rider player, Vector3 toEye, Vector3 looks)
    {
        const float step = 10, inPicture = 30, behindSpeaker = 12; // in degrees
        const float room = 1, overHim = 2, beforeHim = 0.8f; // what lies at the feet of the camera is not in the picture
        const float costOfMissing = 1, costOfHiding = 0.7f, costOfSpeaker = 0.2f, costOfRock = 0.5f, costOfEdge = 0.3f, costOfHalfTurn = 0.4f; // in pictures

        var him = Footprint.Of(player.MountedDino?.Object ?? player.Object);
        float top = player.MountedDino?.dinoMeshRenderer.Alive()?.Bounds.Max.Y ?? player.Object.Position.Y + overHim;
        var (best, least) = (0f, float.PositiveInfinity);
        for (float turn = 0; turn <= 180; turn = turn > 0 ? -turn : step - turn)
            if (CostOf(turn) is var cost && cost < least) (best, least) = (turn, cost);
        return best;

        float CostOf(float turn)
        {
            var (eye, ahead) = (player.Object.Position + Vector3.Transform(toEye, Turn.Yaw(turn)), Vector3.Transform(looks, Turn.Yaw(turn)).Normalised());
            var seen = target.Position + Vector3.UnitY;
            float aside = Numbers.AngleAbout(ahead, (seen - eye) with { Y = 0 }, Vector3.UnitY);
            float edge = MathF.Abs(aside) / (inPicture * RiderCameras.Breadth);
            float cost = costOfHalfTurn * MathF.Abs(turn) / 180 + costOfEdge * edge + costOfRock * ShareNearby(eye, ahead, toEye.Length());
            if (edge > 1 || Vector3.Distance(eye, seen) < beforeHim * toEye.Length()) cost += costOfMissing;
            else if (him.StandsBetween(eye, seen, top, room) || IsHidden(seen, eye)) cost += costOfHiding;
            else if (aside > behindSpeaker) cost += costOfSpeaker;
            if (player is { MountedDino: null, lastMountedDino: { Object: { IsActive: true } waiting } })
                cost += WalkingView.ShareOfPicture(waiting, eye, ahead);
            return cost;
        }
    }

    /// <summary>The share of the picture's width that trunks and rocks take which are so near.</summary>
    static float ShareNearby(Vector3 eye, Vector3 looks, float near)
    {
        const int rays = 9;
        const float halfPicture = 40;

        int hits = 0;
        for (int i = 0; i < rays; i++)
            if (Physics.Ray(eye, Vector3.Transform(looks, Turn.Yaw(halfPicture * (2f * i / (rays - 1) - 1))), out _, near, walls, TriggerRule.Ignore)) hits++;
        return hits / (float)rays;
    }

    /// <summary>
    /// The place from which the camera sees most of the target past the player and his mount, if possible from low down, and in the direction from
    /// which it looks now. Null if it sees all of it from where it is, or nothing from anywhere.
    /// </summary>
    /// <param name="parts">Of an animal, from its head to a hind foot. From far away it would only be a dot, a single thing would not.</param>
    Vector3? PlaceToSee(SceneObject[] parts, float length, Rider player)
    {
        const float least = 7, most = 42, step = 7, lengths = 1.2f, lookOn = 1.2f, besidePlayer = 1.5f, overPlayer = 3;
        const float high = 0.38f, wide = 0.6f; // half of the free picture, one unit before the camera
        const int storeys = 3;

        float nearest = parts.Length > 1 ? MathF.Max(least, length * lengths) / RiderCameras.Breadth : least, farthest = parts.Length > 1 ? nearest : most;
        var middle = MiddleOf(parts);
        var back = (Eye.Position - middle) with { Y = 0 };
        var body = Footprint.Of(player.MountedDino?.Object ?? player.Object);
        float top = player.MountedDino?.dinoMeshRenderer.Alive()?.Bounds.Max.Y ?? player.Object.Position.Y + overPlayer;
        if (back.Length() < farthest * lookOn && PartsSeen(Eye.Position) == parts.Length) return null;

        var (best, shown) = ((Vector3?)null, 0);
        for (int up = 1; up <= storeys; up++)
            foreach (float aside in (ReadOnlySpan<float>)[0, 50, -50, 100, -100, 150, -150])
                for (float far = Math.Clamp(back.Length(), nearest, farthest); far >= nearest && shown < parts.Length; far -= step)
                {
                    var place = OverGround(middle + Vector3.Transform(back.Normalised() * far, Turn.Yaw(aside)) + Vector3.UnitY * (up * storey));
                    if (PartsSeen(place) is var count && count > shown) (best, shown) = (place, count);
                }
        return best;

        int PartsSeen(Vector3 eye)
        {
            if (IsRockBeside(eye, middle)) return 0;

            bool isFromBehind = Vector3.Distance(eye, parts[0].Position) > Vector3.Distance(eye, parts[^1].Position);
            return parts.Count(part => IsInPicture(eye, part.Position) && !body.StandsBetween(eye, part.Position, top, besidePlayer)
                && !IsHidden(part.Position + Vector3.UnitY * aboveGround, eye)) - (isFromBehind ? 1 : 0);
        }

        bool IsInPicture(Vector3 eye, Vector3 place) => Vector3.Transform(place - eye, Quaternion.Inverse(Turn.Look(middle - eye))) is { Z: > 0 } at
            && MathF.Abs(at.Y) < high * at.Z && MathF.Abs(at.X) < wide * RiderCameras.Breadth * at.Z;
    }

    /// <summary>What the camera looks at, to see all of them.</summary>
    static Vector3 MiddleOf(SceneObject[] parts) => (parts[0].Position + parts[^1].Position) / 2 + Vector3.UnitY * aboveGround;

    static readonly LayerMask walls = LayerMask.Of("Default", "Terrain", "Obstacle", "Tree");

    /// <summary>True even if only a part of the target is hidden.</summary>
    static bool IsHidden(Vector3 seen, Vector3 eye, float breadth) => Physics.Sweep(eye, breadth, seen - eye, out _, walls, TriggerRule.Ignore);

    static bool IsHidden(Vector3 seen, Vector3 eye) =>
        Physics.Ray(eye, (seen - eye).Normalised(), out _, Vector3.Distance(eye, seen), walls, TriggerRule.Ignore);

    /// <summary>True if something right beside the camera would fill half of the picture.</summary>
    static bool IsRockBeside(Vector3 eye, Vector3 seen)
    {
        const float partOfWay = 0.33f, breadth = 2;
        return IsHidden(Vector3.Lerp(eye, seen, partOfWay), eye, breadth);
    }

    /// <summary>Raises the camera if a hill hides the feet of the body.</summary>
    static Vector3 SeeingAllOf(SceneObject body, Vector3 eye)
    {
        const float highest = 6, aboveFeet = 0.4f;

        for (float lift = 0; lift <= highest; lift++)
            if (!IsHidden(body.Position + Vector3.UnitY * aboveFeet, eye + Vector3.UnitY * lift)) return eye + Vector3.UnitY * lift;
        return eye;
    }

    /// <summary>True if an animal, such as the player's mount, stands between the camera and the one it is to show. A long neck rises far above a saddle.</summary>
    static bool IsBehindAnimal(Vector3 seen, Vector3 eye, Dino shown)
    {
        const float room = 0.5f, beforeHead = 0.65f; // whoever attacks the mount touches it with his own head
        return IsAnimalBetween(eye, Vector3.Lerp(eye, seen, beforeHead), room, shown);
    }

    static bool IsAnimalBetween(Vector3 from, Vector3 to, float room, Dino? except)
    {
        foreach (var other in BattleEntity.All)
            if (other.Dino is { } animal && animal != except && other.Object.IsActive && Footprint.Of(animal.Object)
                .StandsBetween(from, to, animal.dinoMeshRenderer.Alive()?.Bounds.Max.Y ?? float.PositiveInfinity, room)) return true;
        return false;
    }

    static SceneObject HeadOf(Dino dino) => dino.headJoint.Alive() ?? dino.Object;

    /// <summary>Lifts a place that would be inside a slope.</summary>
    /// <param name="clear">So far above the ground it looks down over flowers and high grass.</param>
    static Vector3 OverGround(Vector3 place, float clear = 3)
    {
        return Terrain.Active is { } ground ? place with { Y = MathF.Max(place.Y, ground.Object.Position.Y + ground.HeightAt(place) + clear) } : place;
    }
}
