namespace PexloGames;

/// <summary>Moves the points of the shortest path.</summary>
sealed partial class NavPathShape
{
    const int looksAhead = 12, cornerPasses = 5, pointsOfJoint = 4;

    /// <summary>A way that begins behind the player starts with a bow. Its radius depends on the mount, and is smaller in front of a wall.</summary>
    const float behind = -0.3f, smallestBow = 1.5f, bowBeside = 3, tight = 0.3f;

    /// <summary>
    /// The distance of the line from a player on foot and from the side of a mount, the change of that distance from one point to the
    /// next, and the tolerance for points that are not exactly on the ground.
    /// </summary>
    const float besideWalker = 0.9f, besideBack = 0.6f, furtherPerPoint = 0.2f, groundNear = 0.5f;

    /// <summary>The width in which drops and walls are searched on both sides, and the shift per point towards the middle of a narrow place.</summary>
    const float room = 3.5f, roomStep = 0.5f, turnsPerPoint = 0.35f;

    /// <summary>The room between a mount and what it stops beside, the length over which the line turns aside, and how far it does so at most.</summary>
    const float besideTarget = 0.8f, turnsAsideOver = 8, mostAside = 4.5f;

    static readonly LayerMask posts = LayerMask.Of("Default", "Obstacle", "Tree");

    /// <summary>Leads the line around the player's dinosaur, so that it does not hide the arrows. He may ride it, or it waits beside him.</summary>
    void LeadPastBodies(Rider rider, Vector3 here)
    {
        float beside = rider.MountedDino is { } mount ? Footprint.Of(mount.Object).Radius + besideBack : besideWalker;
        if (!LeadPastOwnDino(rider, here) && !LeadRound(rider, here)) LeadBeside(beside);
        LeadPastOthers(rider, beside);
        LeadPastPosts();
        Soften(subdividedOutput, 1, Math.Min(looksAhead, subdividedOutput.Count - 1));
    }

    /// <summary>
    /// Lets the line end beside its target, so that a mount which follows it hides nothing and the player can get off there. It ends before
    /// a target that is too large for that, and is empty once he is there. Returns false if the line does not reach the target.
    /// </summary>
    bool EndBeside(in Footprint target, Dino mount)
    {
        const float stride = 0.5f, reaches = 3, arrived = 2;

        if (subdividedOutput.Count < 2 || target.DistanceTo(subdividedOutput[^1]) > reaches) return false;

        var body = Footprint.Of(mount.Object);
        float clear = body.Radius + besideTarget;
        if (body.GapTo(target, out _) < arrived)
        {
            subdividedOutput.Clear();
            return true;
        }
        var points = subdividedOutput.ToArray();
        var right = RightOf(points, points.Length - 1);
        float first = Vector3.Dot(mount.Object.Forward, right) < 0 ? -1 : 1; // on which side he comes, he goes on
        if ((Aside(first, target) ?? Aside(-first, target)) is { } aside)
            for (int i = 1; i < points.Length; i++) subdividedOutput[i] += right * (aside * Soft(1 - (points.Length - 1 - i) * maxSegmentLength / turnsAsideOver));
        else
            while (subdividedOutput.Count > 2 && target.DistanceTo(subdividedOutput[^1]) < clear) subdividedOutput.RemoveAt(subdividedOutput.Count - 1);
        return true;

        float? Aside(float side, in Footprint target)
        {
            for (float aside = 0; aside < mostAside; aside += stride)
                if (points[^1] + right * (aside * side) is var end && target.DistanceTo(end) >= clear)
                    return IsOpen(points[^1], end) && IsGround(end) ? aside * side : null;
            return null;
        }

        static float Soft(float share) => Math.Clamp(share, 0, 1) is var part ? part * part * (3 - 2 * part) : 0;
    }

    /// <summary>Leads the line around dinosaurs that stand on it, on the side where that takes less. It may lead to one of them.</summary>
    void LeadPastOthers(Rider rider, float clear)
    {
        const float stride = 0.5f, farthest = 9, softer = 0.8f;

        if (subdividedOutput.Count == 0) return;

        inTheWay.Clear();
        foreach (var other in BattleEntity.All)
        {
            if (other.IsDead || !other.Object.IsActive || other.Dino is not { } dino || dino == rider.MountedDino || dino == rider.lastMountedDino) continue;

            var body = Footprint.Of(dino.Object);
            if (body.DistanceTo(subdividedOutput[^1]) > clear && subdividedOutput.Exists(point => body.DistanceTo(point) < clear)) inTheWay.Add(body);
        }
        if (inTheWay.Count == 0) return;

        var points = subdividedOutput.ToArray();
        var (right, left) = (Shifts(1), Shifts(-1));
        var shifts = right.Sum() <= -left.Sum() ? right : left;
        for (int i = 1; i < points.Length; i++) subdividedOutput[i] += RightOf(points, i) * shifts[i];

        float[] Shifts(int side)
        {
            var shifts = new float[points.Length];
            for (int i = 1; i < shifts.Length; i++)
            {
                var right = RightOf(points, i);
                while (MathF.Abs(shifts[i]) < farthest && inTheWay.Exists(body => body.DistanceTo(points[i] + right * shifts[i]) < clear))
                    shifts[i] += stride * side;
            }
            for (int i = 1; i < shifts.Length; i++) Follow(i, shifts[i - 1] * softer);
            for (int i = shifts.Length - 2; i > 0; i--) Follow(i, shifts[i + 1] * softer);
            return shifts;

            void Follow(int i, float next)
            {
                if (MathF.Abs(next) > MathF.Abs(shifts[i])) shifts[i] = next;
                if (!IsOpen(points[i], points[i] + RightOf(points, i) * shifts[i])) shifts[i] = 0;
            }
        }
    }

    /// <summary>Leads the line around lamps and other thin objects, which do not block the navigation mesh.</summary>
    void LeadPastPosts()
    {
        const float clear = 1, softer = 0.7f;

        var shifts = new Vector3[subdividedOutput.Count];
        for (int i = 0; i < shifts.Length; i++)
            shifts[i] = Physics.WayOut(subdividedOutput[i] + Vector3.UnitY * clear, clear, posts, TriggerRule.Ignore) with { Y = 0 };
        for (int i = 1; i < shifts.Length; i++) Carry(i, shifts[i - 1]);
        for (int i = shifts.Length - 2; i >= 0; i--) Carry(i, shifts[i + 1]);
        for (int i = 0; i < shifts.Length; i++)
            if (IsOpen(subdividedOutput[i], subdividedOutput[i] + shifts[i])) subdividedOutput[i] += shifts[i];

        void Carry(int i, Vector3 next)
        {
            if (next.Length() * softer > shifts[i].Length()) shifts[i] = next * softer;
        }
    }

    /// <summary>Moves the line to the middle of narrow places. The shortest path touches every corner, where a wide mount would get stuck.</summary>
    void KeepToMiddle()
    {
        var points = subdividedOutput.ToArray();
        var rooms = new (float Left, float Right)[points.Length];
        var shifts = new float[points.Length];
        for (int i = 0; i < points.Length; i++)
        {
            rooms[i] = (RoomBeside(points[i], -RightOf(points, i)), RoomBeside(points[i], RightOf(points, i)));
            shifts[i] = (rooms[i].Right - rooms[i].Left) / 2;
        }
        for (int i = points.Length - 2; i > 0; i--) Follow(i, shifts[i + 1]);
        for (int i = 1; i < points.Length; i++) Follow(i, shifts[i - 1]);
        for (int i = 1; i < points.Length - 1; i++) subdividedOutput[i] += RightOf(points, i) * shifts[i];

        void Follow(int i, float next)
        {
            float carried = Math.Clamp(MathF.CopySign(MathF.Max(0, MathF.Abs(next) - turnsPerPoint), next), -rooms[i].Left, rooms[i].Right);
            if (MathF.Abs(carried) > MathF.Abs(shifts[i])) shifts[i] = carried;
        }
    }

    float RoomBeside(Vector3 point, Vector3 side)
    {
        float free = 0;
        while (free < room && Navigation.IsStraight(point - offsetAboveGround, point - offsetAboveGround + side * (free + roomStep), navMeshFilter!.Value.Areas)) free += roomStep;
        return free;
    }

    static Vector3 RightOf(Vector3[] points, int i) =>
        Vector3.Cross(Vector3.UnitY, (points[Math.Min(i + 1, points.Length - 1)] - points[Math.Max(i - 1, 0)]) with { Y = 0 }).Normalised();

    /// <summary>
    /// Moves the line to the right of the player, whose body would hide arrows straight ahead, or to his left if there is clearly more
    /// room. It returns to the path at its end, and where there is no room.
    /// </summary>
    void LeadBeside(float beside)
    {
        const float clearlyMore = 1.5f;

        var points = subdividedOutput.ToArray();
        var (right, left) = (ShiftsBeside(points, beside), ShiftsBeside(points, -beside));
        var shifts = -left.Take(looksAhead).Sum() > right.Take(looksAhead).Sum() * clearlyMore ? left : right;
        for (int i = 0; i < points.Length; i++) subdividedOutput[i] += RightOf(points, i) * shifts[i];
    }

    /// <summary>The distance by which each point can move to the right; negative to the left.</summary>
    float[] ShiftsBeside(Vector3[] points, float beside)
    {
        var (shifts, side) = (new float[points.Length], MathF.Sign(beside));
        for (int i = points.Length - 1; i >= 0; i--)
        {
            float wanted = i + 1 < points.Length ? MathF.Min(MathF.Abs(beside), MathF.Abs(shifts[i + 1]) + furtherPerPoint) * side : 0;
            var place = points[i] + RightOf(points, i) * wanted;
            bool hasRoom = IsOpen(points[i], place) && IsGround(place) && IsGround(place + RightOf(points, i) * beside); // enough also for a player who rides along the line itself
            shifts[i] = hasRoom ? wanted : 0;
        }
        for (int i = 1; i < points.Length; i++) shifts[i] = MathF.Min(MathF.Abs(shifts[i]), MathF.Abs(shifts[i - 1]) + furtherPerPoint) * side;
        return shifts;
    }

    /// <summary>False if there is a fence between the points.</summary>
    bool IsOpen(Vector3 from, Vector3 to) => Navigation.IsStraight(from - offsetAboveGround, to - offsetAboveGround, navMeshFilter!.Value.Areas);

    /// <summary>False for points in water and behind a fence.</summary>
    bool IsGround(Vector3 point) => Navigation.Sample(point - offsetAboveGround, out var near, targetReach) && ((near - point) with { Y = 0 }).Length() < groundNear;

    /// <summary>Begins the line with a bow if the way lies behind the player. Returns false if it does not, or if there is no room for a bow.</summary>
    bool LeadRound(Rider rider, Vector3 here)
    {
        var body = rider.MountedDino is { } mount ? Footprint.Of(mount.Object) : default;
        float radius = MathF.Max(smallestBow, body.Radius * bowBeside), joins = radius * 2;
        int rest = subdividedOutput.FindIndex(point => ((point - here) with { Y = 0 }).Length() > joins);
        var ahead = AheadOf(rider);
        if (rest < 0 || Vector3.Dot(ahead, ((subdividedOutput[rest] - here) with { Y = 0 }).Normalised()) > behind) return false;

        var right = Vector3.Cross(Vector3.UnitY, ahead);
        var aside = Vector3.Dot(right, subdividedOutput[rest] - here) < 0 ? -right : right;
        if ((Bow(aside, 1) ?? Bow(-aside, 1) ?? Bow(aside, tight) ?? Bow(-aside, tight)) is not { } bow) return false;

        subdividedOutput.RemoveRange(0, WhereItGoesOn(bow[^1]));
        subdividedOutput.InsertRange(0, bow);
        Soften(subdividedOutput, Math.Max(1, bow.Count - pointsOfJoint), Math.Min(bow.Count + pointsOfJoint, subdividedOutput.Count - 1));
        return true;

        // The first point that can follow the bow without a sharp turn, in which arrows would overlap.
        int WhereItGoesOn(Vector3 end)
        {
            for (int i = rest; i + 1 < subdividedOutput.Count && i < rest + looksAhead; i++)
                if (Vector3.Dot((subdividedOutput[i] - end).Normalised(), (subdividedOutput[i + 1] - subdividedOutput[i]).Normalised()) > hasTurned
                    && IsOpen(end, subdividedOutput[i])) return i;
            return rest;
        }

        List<Vector3>? Bow(Vector3 side, float share)
        {
            float reach = body.Snout + keepsClearOf + radius * share;
            List<Vector3> points = [];
            for (float angle = 0; angle < MathF.PI; angle += maxSegmentLength / reach) points.Add(OnSlope(here + ahead * (MathF.Sin(angle) * reach) + side * (radius - MathF.Cos(angle) * radius)));
            for (int i = 1; i < points.Count; i++)
                if (!IsOpen(points[i - 1], points[i])) return null;
            return points.TrueForAll(IsGround) ? points : null;
        }
    }

    /// <summary>Leads the line round the head of the player's waiting dinosaur, or round its tail if that is in view.</summary>
    bool LeadPastOwnDino(Rider rider, Vector3 here)
    {
        if (rider is not { MountedDino: null, lastMountedDino: { Object.IsActive: true } dino }) return false;

        var body = Footprint.Of(dino.Object);
        int below = subdividedOutput.FindLastIndex(point => body.DistanceTo(point) < besideWalker);
        if (below < 0 || below + 1 >= subdividedOutput.Count || !subdividedOutput.Exists(point => body.DistanceTo(point) < 0)) return false;

        var along = body.Spine.Normalised();
        var flank = Vector3.Cross(Vector3.UnitY, along) * (body.Radius + besideWalker);
        if (Vector3.Dot(flank, here - body.Middle) < 0) flank = -flank;
        var end = along * (body.Spine.Length() + body.Radius + besideWalker);
        if (Vector3.Dot(end, AheadOf(rider)) < 0) end = -end;
        Vector3[] corners = [here, body.Middle + end + flank, body.Middle + end - flank, subdividedOutput[below + 1]];
        List<Vector3> round = [];
        Subdivide(corners, maxSegmentLength, Vector3.Zero, here, maxPathDistance, round);
        Soften(round, 1, round.Count - 1);
        subdividedOutput.RemoveRange(0, below + 2);
        subdividedOutput.InsertRange(0, round);
        return true;
    }

    /// <summary>Rounds sharp corners, at which arrows would be distorted and overlap.</summary>
    static void Soften(List<Vector3> points, int from, int to)
    {
        for (int pass = 0; pass < cornerPasses; pass++)
            for (int i = from; i < to; i++) points[i] = (points[i - 1] + points[i] * 2 + points[i + 1]) / 4;
    }

    /// <summary>Divides the path into points at the distance of a segment, and adds its end. Points too far from the player are left out.</summary>
    internal static void Subdivide(ReadOnlySpan<Vector3> corners, float segmentLength, Vector3 offset, Vector3 here, float farthest, List<Vector3> into)
    {
        for (int i = 0; i + 1 < corners.Length; i++)
        {
            int parts = (int)(Vector3.Distance(corners[i], corners[i + 1]) / segmentLength);
            for (int k = 0; k < parts; k++) Keep(Vector3.Lerp(corners[i], corners[i + 1], (float)k / parts) + offset);
        }
        if (corners.Length > 0) Keep(corners[^1] + offset);

        void Keep(Vector3 point)
        {
            if (Vector3.Distance(point, here) < farthest) into.Add(point);
        }
    }
}
