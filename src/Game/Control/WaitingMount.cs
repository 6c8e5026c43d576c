namespace PexloGames;

/// <summary>
/// Moves the player's waiting dinosaur aside if it would hide a conversation, or something that he gathers, heals or tames, and if the camera stands in it.
/// </summary>
public sealed class WaitingMount(Rider rider)
{
    /// <summary>As a share of the width of the picture.</summary>
    const float mostInPicture = 0.15f, nearlyGone = 0.9f;
    const float secondsAside = 6, secondsBetweenLooks = 1, mostSecondsGone = 1, nearEnough = 1;

    /// <summary>It moves twice at once, and then again after a while: it does not dance when the player keeps turning the view.</summary>
    const float mostMoves = 2, secondsPerMove = 15;

    SceneObject? business;
    float untilLook, moves, goneFor;

    /// <summary>It may also follow him, because he has called it.</summary>
    Dino? Outside =>
        rider is { IsOnFoot: true, lastMountedDino: { Dead: false, AI: not null, Object.IsActive: true } own }
        && own.dinoPositionStatus == Dino.DinoPositionStatus.isInWild ? own : null;

    public void Update()
    {
        if (!rider.IsOnFoot) business = null; // he may get off beside the same thing again
        if (rider.followingDino is not null || Outside.Alive() is not { AI.Enabled: false } own) return;

        goneFor = Math.Clamp(goneFor + (Dither.ShareOf(own.Object) > nearlyGone ? Time.Delta : -Time.Delta / 8), 0, mostSecondsGone);
        if ((untilLook -= Time.Delta) > 0) return;

        untilLook = secondsBetweenLooks;
        moves = MathF.Max(0, moves - secondsBetweenLooks / secondsPerMove);
        var now = WhatHeIsBusyWith();
        if (business != now)
        {
            business = now;
            moves = 0;
        }
        if (now is not null && moves <= mostMoves - 1 && StepAside(own, now, mostAside: now == rider.Object ? 180 : WalkingView.MostAside(now))) moves++;
    }

    /// <summary>Moves it at once, because the camera is turning to the target now.</summary>
    public void MakeRoomFor(SceneObject seen)
    {
        if (Outside.Alive() is { } own && own.Object != seen) StepAside(own, seen, mostAside: 0);
    }

    /// <summary>Moves it out of the picture that he will see when a film is over.</summary>
    public void LeavePicture(Vector3 looks)
    {
        if (!IsAboutMount && Outside.Alive() is { } own) StepAside(own, rider.Object, new Picture(rider.Object.Position, looks));
    }

    /// <summary>True during the riding lesson, in which the dinosaur has to stay visible.</summary>
    static bool IsAboutMount => OversightModel.Instance?.StoryQuestController.QuestsModel?.PresentQuest is RideDinoQuest;

    /// <summary>Himself if nothing needs room but he: while somebody talks, or when the camera stands in his mount.</summary>
    SceneObject? WhatHeIsBusyWith()
    {
        if (!PlayerScreen.IsShowingView(ViewNames.Follow)) return null;
        if (DialogueManager.Instance is { IsRunning: true }) return IsAboutMount ? null : rider.Object;

        return rider.targetActionAI.target is CraftingResource chosen ? chosen.Object
            : rider.riderTargettingController.currentTargettable is { } near and (InjuredDino or CraftingResource or TargettableDino) ? near.Object
            : IsMissed ? rider.Object : null;
    }

    /// <summary>True if the camera stands in it, or where its tail swings to and fro. Once is no reason to leave.</summary>
    bool IsMissed => goneFor >= mostSecondsGone;

    /// <summary>Returns true if it had to move.</summary>
    /// <param name="mostAside">The view turns until it is no more degrees away from what is seen.</param>
    bool StepAside(Dino own, SceneObject seen, float mostAside)
    {
        var looks = (GameCamera.Instance.Object.Forward with { Y = 0 }).Normalised();
        float aside = Numbers.AngleAbout(looks, (seen.Position - rider.Object.Position) with { Y = 0 }, Vector3.UnitY);
        return StepAside(own, seen, new Picture(rider.Object.Position, Vector3.Transform(looks, Turn.Yaw(aside - Math.Clamp(aside, -mostAside, mostAside)))));
    }

    bool StepAside(Dino own, SceneObject seen, in Picture picture)
    {
        var kept = Footprint.Of(seen);
        var body = Footprint.Of(own.Object);
        if (!IsMissed && picture.ShareOf(body) < mostInPicture && (seen == rider.Object || body.GapTo(kept, out _) > 0)) return false;
        if (FindPlace(own, body, kept, picture, stepsForTurn: seen.Get<CraftingResource>() is null ? 0 : 60) is not { } place) return false;

        own.AI!.MoveToPointThenDoAction(place, null, WaitAgain, secondsAside, nearEnough);
        return true;

        void WaitAgain()
        {
            if (!own.IsAlive || own.IsMounted || own.AI!.aiState == DinoAIState.FollowingPlayer) return; // he has called it meanwhile

            own.DisableDinoAI();
            if (rider.followingDino == own) rider.After(Wait.Until(static () => TamingStateMachine.instance is not { IsRunning: true }), FollowAgain);
        }

        void FollowAgain()
        {
            if (rider.followingDino == own) rider.StartLeading(own);
        }
    }

    /// <summary>Finds a place outside of the picture from which the dinosaur can still be mounted, if possible without a way right past the camera.</summary>
    /// <param name="stepsForTurn">
    /// What half a turn costs, because its tail then sweeps across the player. An animal, or somebody who talks, needs the picture more than that.
    /// </param>
    Vector3? FindPlace(Dino own, in Footprint body, in Footprint kept, in Picture picture, float stepsForTurn)
    {
        const int directions = 16;
        const float nearest = 3, farthest = 15, step = 2, room = 1, stepsForPicture = 40, inSomebody = 20, roomForCamera = 3, pastCamera = 20;

        var from = own.Object.Position;
        Footprint sight = new((picture.Eye + rider.Object.Position) / 2, (rider.Object.Position - picture.Eye) / 2, 0, 0);
        var others = StandingRoom.For(own, from);
        float ahead = Vector3.Dot(body.Middle - from, own.Object.Forward), least = float.PositiveInfinity;
        Vector3? best = null;
        for (int i = 0; i < directions; i++)
        {
            float turn = 360f * i / directions - 180;
            var way = Vector3.Transform((own.Object.Forward with { Y = 0 }).Normalised(), Turn.Yaw(turn));
            float turning = MathF.Abs(turn) / 180 * stepsForTurn;
            for (float reach = nearest; reach <= farthest; reach += step)
            {
                var place = from + way * reach;
                Footprint there = new(place + way * ahead, way * body.Spine.Length(), body.Radius, body.Snout);
                float cost = reach + turning + picture.ShareOf(there) * stepsForPicture;
                if (cost >= least || Vector3.Distance(place, rider.Object.Position) > OwnMount.reach - nearEnough) continue;
                if (there.GapTo(kept, out _) < room || there.DistanceTo(rider.Object.Position) < room || there.DistanceTo(picture.Eye) < roomForCamera) continue;
                if (!Navigation.IsStraight(from, place, Navigation.AllAreas, out var free)) continue;

                if (others.At(free, Turn.Look(way)) < 0) cost += inSomebody;
                Footprint passed = new((from + free) / 2, (free - from) / 2, body.Radius, 0);
                if (passed.DistanceTo(picture.Eye) < roomForCamera || passed.GapTo(sight, out _) < 0) cost += pastCamera;
                if (cost < least) (best, least) = (free, cost);
            }
        }
        return best;
    }

    /// <summary>The area that the camera behind the player sees, from above.</summary>
    readonly struct Picture(Vector3 player, Vector3 looks)
    {
        const float behindPlayer = 5, nearest = 1;

        /// <summary>Its end, in spines from the middle: no footprint knows it, but one sees it.</summary>
        const int tail = -2;

        readonly Vector3 right = Vector3.Cross(Vector3.UnitY, looks);

        public Vector3 Eye { get; } = player - looks * behindPlayer;

        /// <summary>Of its width, which is about as large as what it shows is far away, to either side.</summary>
        public float ShareOf(in Footprint body)
        {
            var (left, most) = (1f, -1f);
            for (int along = tail; along <= 1; along++)
            {
                var at = body.Middle + body.Spine * along - Eye;
                float depth = Vector3.Dot(at, looks), aside = Vector3.Dot(at, right);
                if (depth + body.Radius < nearest) continue;

                depth = MathF.Max(nearest, depth);
                (left, most) = (MathF.Min(left, (aside - body.Radius) / depth), MathF.Max(most, (aside + body.Radius) / depth));
            }
            return MathF.Max(0, MathF.Min(1, most) - MathF.Max(-1, left)) / 2;
        }
    }
}
