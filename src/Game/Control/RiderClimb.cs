namespace PexloGames;

/// <summary>
/// Moves the rider's model between the ground and a saddle. The animations contain only the last step, which is the same for all
/// dinosaurs; the way there depends on the rider's place and the size of the dinosaur.
/// </summary>
sealed class RiderClimb
{
    const float leapSpeed = 12, shortestLeap = 0.2f, longestLeap = 0.65f;           // units per second, and seconds
    const float standSeconds = 0.2f;                                                // seconds from landing to standing at ease
    const float climbStep = 0.8f, secondsPerClimbStep = 0.22f, longestClimb = 0.9f; // how far each foothold lifts him on a giant's flank
    const float hangs = 0.9f, hangingPart = 0.36f;                                  // that far below the saddle the clip swings him up, after this part of it
    const float mostFallSpeed = 3.2f;                                               // units per second, at most
    const float belowHip = 0.72f, aboveHip = 0.85f, apart = 0.16f;                  // where his feet and hands find hold on a flank

    /// <summary>The speed of the animations for mounting and dismounting.</summary>
    static readonly int pace = Animator.Hash("climbPace");

    readonly Animator rider;
    readonly int hip;
    readonly (Vector3 Position, Quaternion Rotation) hipAtRest;

    Action<float>? way;
    float time, length;

    /// <summary>1 on the flank where the node for mounting is, and -1 on the other one.</summary>
    float side = 1;

    public RiderClimb(Animator rider)
    {
        this.rider = rider;
        hip = rider.model!.NodeIndex("hip");
        hipAtRest = new Pose(rider.model)[hip];
        rider.Reaching.Add(Follow);
    }

    /// <summary>
    /// Moves the model from its former place up into the saddle, to which it is attached already. He turns to it before he
    /// leaps. On a giant he climbs step by step. Returns the duration in seconds.
    /// </summary>
    public float GoUp(Vector3 stoodAt, Quaternion stood, SceneObject mountingNode, Vector3 seat)
    {
        var model = rider.Object;
        var from = stoodAt + Vector3.Transform(Hip.Position, stood);
        float leap = Math.Clamp(Vector3.Distance(stoodAt, mountingNode.Position) / leapSpeed, shortestLeap, longestLeap);
        float clip = rider.GetLengthOfClip("Mount"), rise = model.Parent!.Position.Y + seat.Y - hangs - stoodAt.Y - hipAtRest.Position.Y;
        int heaves = rise < 2 * climbStep ? 0 : (int)MathF.Ceiling(rise / climbStep);
        float climb = MathF.Min(longestClimb, heaves * secondsPerClimbStep), swing = clip * (heaves == 0 ? 1 : 1 - hangingPart);
        float faced = Turn.Angles(stood).Y, toSaddle = Numbers.AngleTo(faced, Turn.Angles(Turn.Look((model.Parent.Position - stoodAt) with { Y = 0 })).Y);
        side = SideOf(stoodAt) == SideOf(mountingNode.Position) ? 1 : -1;
        Begin(climb + swing, now =>
        {
            if (model.Parent is not { } saddle || !mountingNode.IsAlive) return;

            bool isClimbing = now < climb;
            rider.SetFloat(pace, isClimbing ? hangingPart * clip / climb : 1);
            float share = Numbers.Soft(now / leap), beside = 1 - Numbers.Soft((now - climb) / (swing * 0.7f));
            var turned = mountingNode.Parent!.Rotation;
            var toFlank = ToFlank(mountingNode, saddle) * 0.4f;
            var above = saddle.Position + seat + toFlank * beside + Vector3.Transform(Hip.Position * new Vector3(side, 1, 1), turned);
            if (side < 0) turned *= Turn.Yaw(-2 * Heading); // the clip climbs up on the usual flank
            var place = Vector3.Lerp(from, above, share);
            if (isClimbing)
            {
                float done = now / climb * heaves;
                int step = (int)done;
                place.Y = Numbers.Lerp(from.Y, above.Y, (step + Numbers.Soft(done - step)) / heaves);
                HoldOn(mountingNode, saddle, Numbers.Lerp(from.Y, above.Y, (step + 1f) / heaves), step % 2 == 0);
            }
            var ahead = Turn.Yaw(faced + toSaddle * Numbers.Soft(now / leap * 3) - Heading);
            model.Rotation = Quaternion.Slerp(ahead, turned, Numbers.Soft(now / leap * 2 - 1));
            PutHip(place);
        });
        return length;

        int SideOf(Vector3 place) => MathF.Sign(Vector3.Dot(place - model.Parent!.Position, mountingNode.Parent!.Right));
    }

    /// <summary>The way from the saddle to the flank on which he climbs.</summary>
    Vector3 ToFlank(SceneObject mountingNode, SceneObject saddle)
    {
        var (way, right) = ((mountingNode.Position - saddle.Position) with { Y = 0 }, (mountingNode.Parent!.Right with { Y = 0 }).Normalised());
        return side < 0 ? way - 2 * Vector3.Dot(way, right) * right : way;
    }

    /// <summary>Puts one foot and the opposite hand on the dinosaur's flank.</summary>
    void HoldOn(SceneObject mountingNode, SceneObject saddle, float hip, bool isLeft)
    {
        Touch(isLeft ? Limb.LeftFoot : Limb.RightFoot, mountingNode, saddle, hip - belowHip, isLeft ? apart : -apart);
        Touch(isLeft ? Limb.RightHand : Limb.LeftHand, mountingNode, saddle, hip + aboveHip, isLeft ? -apart : apart);
    }

    /// <summary>The flank curves in towards the saddle.</summary>
    void Touch(Limb limb, SceneObject mountingNode, SceneObject saddle, float height, float ahead)
    {
        const float broadest = 0.6f, nodeFromFlank = 1.1f; // of the saddle's height; units

        var animal = mountingNode.Parent!;
        var aside = ToFlank(mountingNode, saddle);
        float broad = aside.Length() - nodeFromFlank * animal.LocalScale.X, tall = saddle.Position.Y - animal.Position.Y;
        float above = Math.Clamp(((height - animal.Position.Y) / tall - broadest) / (1 - broadest), 0, 0.9f);
        var goal = rider[limb];
        goal.Position = (saddle.Position + aside.Normalised() * (broad * MathF.Sqrt(1 - above * above)) + animal.Forward * (ahead * side)) with { Y = height };
        goal.PositionWeight = 1;
    }

    /// <summary>
    /// Moves the model down to the place that was chosen. On a tall dinosaur he slides along the flank and steps away at the end.
    /// Returns the duration in seconds.
    /// </summary>
    public float GoDown(LandingPlace landing, SceneObject mountingNode, SceneObject saddle)
    {
        const float edge = 0.6f, overTheEdge = 0.4f, letsGo = 0.82f; // of the way aside; of the time

        var model = rider.Object;
        var (seat, turned) = (model.Position, model.Rotation);
        float clip = rider.GetLengthOfClip("Dismount");
        float fall = seat.Y - landing.Ground.Y;
        side = 1;
        bool slides = fall > hangs + 2 * climbStep && landing.IsBelowSaddle;
        Begin(MathF.Max(clip, fall / mostFallSpeed), now =>
        {
            if (!mountingNode.IsAlive) return;

            float done = now / length;
            rider.SetFloat(pace, clip / length);
            var (from, below) = (seat + Vector3.Transform(Hip.Position, turned), landing.Ground + new Vector3(0, hipAtRest.Position.Y, 0));
            var place = Vector3.Lerp(from, below, Numbers.Soft((done - 0.2f) / 0.8f));
            if (slides)
            {
                float aside = edge * Numbers.Soft((done - 0.1f) / (overTheEdge - 0.1f)) + (1 - edge) * Numbers.Soft((done - letsGo) / (1 - letsGo));
                place = Vector3.Lerp(from, below, aside) with { Y = place.Y };
                if (landing.IsBelowNode && done > overTheEdge && done < letsGo) SlideAlong(mountingNode, saddle, place.Y);
            }
            PutHip(place);
        });
        return length;
    }

    /// <summary>Both hands and both soles brake on the flank.</summary>
    void SlideAlong(SceneObject mountingNode, SceneObject saddle, float hip)
    {
        Touch(Limb.LeftHand, mountingNode, saddle, hip + aboveHip, apart);
        Touch(Limb.RightHand, mountingNode, saddle, hip + aboveHip, -apart);
        Touch(Limb.LeftFoot, mountingNode, saddle, hip - belowHip, apart);
        Touch(Limb.RightFoot, mountingNode, saddle, hip - belowHip, -apart);
    }

    /// <summary>
    /// Throws the rider off to the side, over the dinosaur's shoulder and to the ground in front of it, on the side that the camera
    /// sees. The animation then lets him land and kneel, and he turns to the dinosaur's head.
    /// </summary>
    public void FallOff(SceneObject animal, SceneObject head, Vector3 seenFrom)
    {
        const float seconds = 0.75f, height = 0.9f, aside = 1.1f, ahead = 0.8f, riseShare = 0.5f, turnedShare = 0.9f;
        const float fallShare = 0.25f; // to its right, by this share of its height

        float tall = animal.PointFromWorld(head.Position).Y;
        Vector3 Ground(float side)
        {
            var right = (animal.Right with { Y = 0 }).Normalised();
            var body = Footprint.Of(animal);
            float away = body.Radius + aside + (side > 0 ? fallShare * tall : 0);
            return LandingPlace.OnGround(animal.Position + right * (side * away) + (animal.Forward with { Y = 0 }).Normalised() * (body.Snout * ahead));
        }

        var model = rider.Object;
        var (from, turned) = (model.PointToWorld(Hip.Position), model.Rotation);
        var heading = Turn.Yaw(Turn.Angles(animal.Rotation).Y);
        float side = Vector3.Dot(animal.Right, seenFrom) < 0 ? -1 : 1;
        if (!LandingPlace.HasRoom(Ground(side), animal) && LandingPlace.HasRoom(Ground(-side), animal)) side = -side;
        float clip = rider.GetLengthOfClip("Thrown");
        var ground = Ground(side);
        Begin(clip, now =>
        {
            if (animal.IsAlive) ground = Ground(side); // or he comes down where it was

            float share = Math.Min(1, now / seconds);
            model.Rotation = share < 1 || !head.IsAlive
                ? Quaternion.Slerp(turned, heading, Numbers.Soft(share * 2))
                : Quaternion.Slerp(heading, Turn.Look((head.Position - ground) with { Y = 0 }), Numbers.Soft((now / clip - riseShare) / (turnedShare - riseShare)));

            // First clear of neck and frill, then ahead.
            var way = Vector3.Transform(ground - from, Quaternion.Inverse(heading));
            way *= new Vector3(share * (2 - share), share, share * MathF.Sqrt(share));
            PutHip(from + Vector3.Transform(way, heading) + new Vector3(0, 4 * height * share * (1 - share) + Hip.Position.Y * share, 0));
        });
    }

    /// <summary>Lets the model stand up in its place without changing its direction, unless he already walks somewhere, which turns his root.</summary>
    public void Land()
    {
        var model = rider.Object;
        Quaternion? rootAtFirst = null;
        var from = model.PointToWorld(Hip.Position);
        float heading = Turn.Angles(model.Rotation).Y + Heading;
        Begin(2 * standSeconds, now =>
        {
            if (model.Parent is not { } root) return;

            // The clip's own way down fades while the body rises, and what is left of it after that.
            if (now > 0) rootAtFirst ??= root.Rotation;
            if (now <= standSeconds && (rootAtFirst ?? root.Rotation) == root.Rotation) model.Rotation = Turn.Yaw(heading - Heading);
            var under = Vector3.Lerp(hipAtRest.Position, Vector3.Transform(Hip.Position, model.Rotation), Numbers.Soft(now / standSeconds - 1));
            PutHip(Vector3.Lerp(from, root.Position + under, Numbers.Soft(now / standSeconds)));
        });
    }

    /// <summary>Ends the movement, because something else places the model.</summary>
    public void Stop() => way = null;

    (Vector3 Position, Quaternion Rotation) Hip => rider.Pose![hip];

    /// <summary>The angle by which the animation has turned the body relative to the model.</summary>
    float Heading => Turn.Angles(Hip.Rotation * Quaternion.Inverse(hipAtRest.Rotation)).Y;

    void Begin(float seconds, Action<float> way)
    {
        rider.SetFloat(pace, 1);
        time = 0;
        length = seconds;
        this.way = way;
        way(0);
    }

    void Follow(Animator animator)
    {
        if (way is null) return;

        way(time);
        if (time >= length) way = null;
        time += Time.Delta;
    }

    void PutHip(Vector3 place) => rider.Object.Position = place - Vector3.Transform(Hip.Position, rider.Object.Rotation);
}
