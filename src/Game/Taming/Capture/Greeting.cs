namespace PexloGames;

/// <summary>The moment after a capture: the player walks up to the calmed dinosaur and lays a hand on its snout.</summary>
public sealed class Greeting : Component, IClearsPicture
{
    const float secondsToMeet = 2.4f, secondsBetweenLooks = 0.1f, secondsToTurn = 0.3f, secondsToTouch = 0.35f, secondsOfTouch = 1, secondsToBow = 0.5f;

    /// <summary>How far from the snout he stands, and from where he reaches it.</summary>
    const float armLength = 0.5f, nearEnough = 0.6f, farthestReach = 2;

    /// <summary>So much higher or lower than the dinosaur he may stand.</summary>
    const float highestSlope = 4;

    /// <summary>A dinosaur that carries its head higher bends down to him.</summary>
    const float highestTouch = 2;

    /// <summary>Where its bow ends, above his feet, and how fast it still moves then. It would graze otherwise.</summary>
    const float handHeight = 1.25f, heldSpeed = 0.02f;

    /// <summary>Between snout (0) and brow (1). Who bows holds his brow out to him.</summary>
    const float touchedPart = 0.15f, touchedWhenBowed = 0.5f;

    /// <summary>Then the dinosaur takes the last step, until the part that he touches is so far from him. A brow may be nearer than a snout.</summary>
    const float snoutDistance = 0.95f, browDistance = 0.8f;

    // The camera stands aside. It is farther away from larger dinosaurs.
    const float eyeHeight = 1.5f, eyeDistance = 3.4f, distancePerSnout = 0.5f, roomForView = 0.5f;

    static readonly LayerMask walls = LayerMask.Of("Default", "Terrain", "Obstacle", "Tree"), trees = LayerMask.Of("Tree");

    public VirtualCamera eye = null!;

    /// <summary>Where the hand lies.</summary>
    public SceneObject touch = null!;

    readonly Bystanders bystanders = new();

    PlayerManager? player { get => field.Alive(); set; }
    Dino? dino { get => field.Alive(); set; }

    public void Begin(Dino dino, PlayerManager player, Action whenOver)
    {
        this.dino = dino;
        this.player = player;
        PlayerScreen.Instance?.ShowUIOverlayAndText(false, this);
        Start(Meet(dino, player, whenOver));
    }

    /// <summary>Gives the player and the camera back.</summary>
    public void End()
    {
        StopAll();
        bystanders.End();
        eye.Enabled = false;
        PlayerScreen.Instance?.ShowUIOverlayAndText(true, this);
        if (dino is { } greeted)
        {
            greeted.animator.SetBool(AnimationManager.EATING, false);
            greeted.animator.speed = 1;
        }
        if (player is not { } greeter) return;

        greeter.joyPawn.LeavePath();
        Reach(greeter, null, 0);
        (dino, player) = (null, null);
    }

    protected override void OnCreated() => eye.Enabled = false;

    /// <summary>On its way to him it may walk through the view, and others may stand there: his own dinosaur, its herd, or who lives nearby.</summary>
    void IClearsPicture.ClearPicture(SceneObject eye, bool isNewView)
    {
        const float roomToPass = 0.5f, chest = 1.2f;

        if (dino is null || player is null) return;

        if (Footprint.Of(dino.Object).DistanceTo(eye.Position) < roomToPass) Dither.GiveWay(dino.Object);
        var up = Vector3.UnitY * chest;
        bystanders.Keep(eye.Position, player.joyPawn.Object.Position + up, dino.Object.Position + up, depth: 1, dino.Object);
    }

    IEnumerator<Wait> Meet(Dino dino, PlayerManager player, Action whenOver)
    {
        var pawn = player.joyPawn;
        var goal = Before(dino, pawn);
        Look(dino, player, Navigation.Sample(goal, out var ground, highestSlope) ? ground : goal); // or the view that follows him would lead through the dinosaur
        for (float time = 0; time < secondsToMeet && dino.IsAlive && AwayFrom(Before(dino, pawn), pawn) > nearEnough; time += secondsBetweenLooks)
        {
            pawn.SetPath(Before(dino, pawn));
            yield return Wait.Seconds(secondsBetweenLooks);
        }
        if (dino.IsAlive)
        {
            pawn.StopMoving();
            dino.DisableDinoAI();
            FaceEachOther(dino, player);
            Look(dino, player, pawn.Object.Position);
            yield return Wait.Seconds(secondsToTurn);
            bool bows = false;
            for (float time = 0; time < secondsToTouch + secondsOfTouch && dino.IsAlive; time += Time.Delta)
            {
                if (!bows && HeightOfMouth(dino, pawn) > highestTouch) // it may raise its head only now that it is calm
                {
                    bows = true;
                    dino.animator.SetBool(AnimationManager.EATING, true);
                    for (float bowed = 0; bowed < secondsToBow && dino.IsAlive && HeightOfMouth(dino, pawn) > handHeight; bowed += Time.Delta)
                    {
                        TakeLastStep(dino, pawn, bows);
                        yield return Wait.NextFrame;
                    }
                    if (!dino.IsAlive) break;
                }
                if (bows) dino.animator.speed = heldSpeed;
                if (time < secondsToTouch) TakeLastStep(dino, pawn, bows);
                touch.Position = TouchOf(dino, bows);
                bool isNear = AwayFrom(touch.Position, pawn) < farthestReach;
                Reach(player, touch, isNear ? Numbers.Soft(Math.Clamp(time / secondsToTouch, 0, 1)) : 0);
                yield return Wait.NextFrame;
            }
        }
        whenOver();
    }

    void FaceEachOther(Dino dino, PlayerManager player)
    {
        var body = player.animator.Object;
        var way = (dino.Object.Position - player.joyPawn.Object.Position).x0z();
        Movement.StartRotation(this, body, body.Rotation, Turn.Look(way), secondsToTurn);
        Movement.StartRotation(this, dino.Object, dino.Object.Rotation, Turn.Look(-way), secondsToTurn);
    }

    /// <summary>The camera looks at where he stands or will stand, from the side that is free, if possible also of trees and his waiting mount.</summary>
    void Look(Dino dino, PlayerManager player, Vector3 stands)
    {
        Footprint? mount = player.rider.lastMountedDino.Alive() is { Object.IsActive: true } waiting ? Footprint.Of(waiting.Object) : null;
        if (Look(dino, stands, mount, showsAll: true) || Look(dino, stands, null, showsAll: true) || Look(dino, stands, mount, showsAll: false)) return;

        Look(dino, stands, null, showsAll: false);
    }

    bool Look(Dino dino, Vector3 stands, Footprint? mount, bool showsAll)
    {
        ReadOnlySpan<(float Side, float Back)> views = [(1, 0.5f), (-1, 0.5f), (1, 0), (-1, 0), (1, 1), (-1, 1)];

        var (way, snout) = ((dino.Object.Position - stands).x0z().Normalised(), SnoutOf(dino));
        var middle = stands + way * armLength + eyeHeight * Vector3.UnitY;
        var right = Vector3.Cross(Vector3.UnitY, way);
        float distance = eyeDistance + distancePerSnout * snout;
        foreach (var (side, back) in views)
        {
            var place = middle + (side * right - back * way) * distance;
            if (Terrain.Active is { } land) place.Y = MathF.Max(place.Y, land.Object.Position.Y + land.HeightAt(place) + eyeHeight);
            if (Physics.Ray(middle, (place - middle).Normalised(), out _, distance, walls, TriggerRule.Ignore)) continue;
            if (mount is { } body && new Footprint((middle + place) / 2, ((place - middle) / 2) with { Y = 0 }, roomForView, 0).GapTo(body, out _) < 0) continue;
            if (showsAll && (HasTrees(place, middle) || HasTrees(place, dino.Object.Position + eyeHeight * Vector3.UnitY))) continue;

            (eye.Object.Position, eye.Object.Rotation) = (place, Turn.Look(middle - place));
            eye.Enabled = true;
            return true;
        }
        return false;
    }

    /// <summary>True if the branches of a tree hang into the picture there, which are wider than its trunk.</summary>
    static bool HasTrees(Vector3 from, Vector3 to)
    {
        const float branches = 1.5f;
        const int looks = 5;

        for (int i = 0; i < looks; i++)
            if (Physics.WayOut(Vector3.Lerp(from, to, i / (float)looks), branches, trees, TriggerRule.Ignore) != default) return true;
        return false;
    }

    /// <summary>The place right before its snout, on his side.</summary>
    static Vector3 Before(Dino dino, JoyPawn pawn)
    {
        var way = (pawn.Object.Position - dino.Object.Position).x0z().Normalised();
        return dino.Object.Position + way * (SnoutOf(dino) + armLength);
    }

    static float AwayFrom(Vector3 place, JoyPawn pawn) => (place - pawn.Object.Position).x0z().Length();

    static float HeightOfMouth(Dino dino, JoyPawn pawn) => PointOf(dino, Point.Mouth).Y - pawn.Object.Position.Y;

    /// <summary>He may have come to a halt too early, or with its snout in his chest. A large head also goes back a long way while it bows.</summary>
    static void TakeLastStep(Dino dino, JoyPawn pawn, bool bows)
    {
        const float stepsPerSecond = 10, fastest = 3, farthestStep = 4;

        float away = AwayFrom(TouchOf(dino, bows), pawn), missing = away - (bows ? browDistance : snoutDistance);
        if (away >= farthestStep) return;

        float step = Math.Clamp(missing * MathF.Min(1, stepsPerSecond * Time.Delta), -fastest * Time.Delta, fastest * Time.Delta);
        dino.Object.Position = LandingPlace.OnGround(dino.Object.Position + (pawn.Object.Position - dino.Object.Position).x0z().Normalised() * step);
    }

    static Vector3 TouchOf(Dino dino, bool bows)
    {
        const float farthestBack = 0.4f; // of a large head he reaches only the snout

        var (mouth, brow) = (PointOf(dino, Point.Mouth), PointOf(dino, Point.Head));
        return Vector3.Lerp(mouth, brow, MathF.Min(bows ? touchedWhenBowed : touchedPart, farthestBack / MathF.Max(farthestBack, Vector3.Distance(mouth, brow))));
    }

    static Vector3 PointOf(Dino dino, Point part) => (dino.battleEntity?.RigPoint(part) ?? dino.Object).Position;

    /// <summary>How far its head reaches ahead of where it stands. A long neck does not belong to the footprint.</summary>
    static float SnoutOf(Dino dino) => MathF.Max(Footprint.Of(dino.Object).Snout, (PointOf(dino, Point.Mouth) - dino.Object.Position).x0z().Length());

    static void Reach(PlayerManager player, SceneObject? touch, float weight)
    {
        player.rider.RigIK.rightHandTarget = touch;
        player.rider.RigIK.rightHandWeight = weight;
    }
}
