namespace PexloGames;

// Keeps the line away from walls and drops, and free of sharp corners.
partial class NavPathShape
{
    const int looksAhead = 12, cornerPasses = 5, pointsOfJoint = 4;

    /// <summary>A way that begins behind the player starts with a bow. Its radius depends on the mount, and is smaller in front of a wall.</summary>
    const float behind = -0.3f, smallestBow = 2.8f, bowBeside = 4, tight = 0.3f;

    /// <summary>
    /// Up to this sine the way lies straight behind, and its bow goes where it has room. Otherwise it would come back across the player, so a
    /// narrow one on its own side is better.
    /// </summary>
    const float straightBehind = 0.4f, narrow = 0.5f;

    /// <summary>Before a wall it begins beside him or his mount, where he still sees it turn back.</summary>
    const float abeam = -0.5f, leastReach = 0.3f;

    /// <summary>The points of that bow, or 0.</summary>
    int bowLength;

    /// <summary>The width in which drops and walls are searched on both sides, and the shift per point towards the middle of a narrow place.</summary>
    const float room = 3.5f, roomStep = 0.5f, turnsPerPoint = 0.35f;

    /// <summary>
    /// Over a lake, or from an island, no way on the ground leads to the target. The line begins before the player, below his wings or
    /// before his feet, and turns there.
    /// </summary>
    void LeadThroughAir(Rider rider, Vector3 goal)
    {
        const float below = 1.5f, straightOn = 12, turnedAfter = 24;
        const int parts = 12;

        bowLength = 0;
        EndsBeside = false;
        subdividedOutput.Clear();
        var here = rider.Object.Position + (rider.joyPawn.isFlying ? -Vector3.UnitY * below : offsetAboveGround);
        var way = (goal - here) with { Y = 0 };
        float turned = MathF.Min(turnedAfter, way.Length());
        var (bend, end) = (here + AheadOf(rider) * MathF.Min(straightOn, turned / 2), here + way.Normalised() * turned);
        var corners = new Vector3[parts + 2];
        for (int i = 0; i <= parts; i++)
        {
            float share = (float)i / parts;
            corners[i] = Vector3.Lerp(Vector3.Lerp(here, bend, share), Vector3.Lerp(bend, end, share), share);
        }
        corners[^1] = here + way;
        Subdivide(corners, maxSegmentLength, Vector3.Zero, here, maxPathDistance, subdividedOutput);
        SpaceEvenly();
    }

    /// <summary>Leaves out a first corner from which the path comes straight back, as it may at the edge of two pieces of ground.</summary>
    static Span<Vector3> WithoutReversal(Span<Vector3> corners)
    {
        const float straightBack = -0.95f;
        if (corners.Length < 3 || Vector3.Dot((corners[1] - corners[0]).Normalised(), (corners[2] - corners[1]).Normalised()) > straightBack) return corners;

        corners[1] = corners[0];
        return corners[1..];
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
        if (IsOpen(point, point + side * room)) return room; // as almost everywhere

        float free = 0;
        while (free + roomStep < room && IsOpen(point, point + side * (free + roomStep))) free += roomStep;
        return free;
    }

    /// <summary>Begins the line with a bow if the way lies behind the player. Returns false if it does not, or if there is no room for a bow.</summary>
    bool LeadRound(Rider rider, Vector3 here)
    {
        var body = rider.MountedDino is { } mount ? Footprint.Of(mount.Object) : default;
        float radius = MathF.Max(smallestBow, body.Radius * bowBeside), joins = radius * 2;
        int rest = subdividedOutput.FindIndex(point => ((point - here) with { Y = 0 }).Length() > joins);
        var ahead = AheadOf(rider);
        if (rest < 0 || Vector3.Dot(ahead, ((subdividedOutput[rest] - here) with { Y = 0 }).Normalised()) > behind) return false;

        var right = Vector3.Cross(Vector3.UnitY, ahead);
        float slant = Vector3.Dot(right, ((subdividedOutput[rest] - here) with { Y = 0 }).Normalised());
        var aside = slant < 0 ? -right : right;
        var bow = MathF.Abs(slant) < straightBehind
            ? Bow(aside, 1) ?? Bow(-aside, 1) ?? Bow(aside, tight) ?? Bow(-aside, tight)
            : Bow(aside, 1) ?? Bow(aside, tight) ?? Bow(aside, 1, narrow) ?? Bow(-aside, 1) ?? Bow(-aside, tight);
        bow ??= Bow(aside, abeam) ?? Bow(-aside, abeam) ?? Bow(aside, abeam, narrow) ?? Bow(-aside, abeam, narrow);
        if (bow is null) return false;

        subdividedOutput.RemoveRange(0, WhereItGoesOn(bow[^1]));
        subdividedOutput.InsertRange(0, bow);
        bowLength = bow.Count;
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

        List<Vector3>? Bow(Vector3 side, float share, float width = 1)
        {
            float reach = MathF.Max(leastReach, body.Snout + keepsClearOf + radius * share), half = radius * width;
            List<Vector3> points = [];
            for (float angle = 0; angle < MathF.PI; angle += maxSegmentLength / MathF.Max(reach, half)) points.Add(OnSlope(here + ahead * (MathF.Sin(angle) * reach) + side * (half - MathF.Cos(angle) * half)));
            for (int i = 1; i < points.Count; i++)
                if (!IsOpen(points[i - 1], points[i])) return null;
            return points.TrueForAll(IsGround) ? points : null;
        }
    }

    /// <summary>Rounds sharp corners, at which arrows would be distorted and overlap.</summary>
    static void Soften(List<Vector3> points, int from, int to)
    {
        for (int pass = 0; pass < cornerPasses; pass++)
            for (int i = from; i < to; i++) points[i] = (points[i - 1] + points[i] * 2 + points[i + 1]) / 4;
    }

    /// <summary>
    /// Makes the whole line so smooth that no arrow runs into the next: seen from a saddle, far bends look much sharper than they are. It
    /// never leaves the open ground, nor does it come nearer to a body in its way. The bow at its beginning is round already.
    /// </summary>
    void SoftenAll(float clear)
    {
        const int passes = 12;
        const float straight = 0.01f;

        var points = subdividedOutput;
        int end = points.Count - 1 - (EndsBeside ? (int)(turnsAsideOver / maxSegmentLength) : 0); // where it turns aside, it has to pass its target
        for (int pass = 0; pass < passes; pass++)
            for (int i = Math.Max(1, bowLength); i < end; i++)
            {
                var softer = (points[i - 1] + points[i] * 2 + points[i + 1]) / 4;
                if (Vector3.DistanceSquared(softer, points[i]) > straight * straight && IsOpen(points[i], softer) && KeepsClear(points[i], softer)) points[i] = softer;
            }
        SpaceEvenly();

        bool KeepsClear(Vector3 from, Vector3 to)
        {
            foreach (var body in inTheWay)
            {
                float left = body.DistanceTo(to);
                if (left < clear && left < body.DistanceTo(from)) return false;
            }
            return true;
        }
    }

    /// <summary>Where the line was bent, its points lie closer together, and arrows would crowd there.</summary>
    void SpaceEvenly()
    {
        var from = subdividedOutput.ToArray();
        subdividedOutput.Clear();
        if (from.Length == 0) return;

        float left = 0;
        for (int i = 0; i + 1 < from.Length; i++)
        {
            float length = Vector3.Distance(from[i], from[i + 1]);
            for (; left < length; left += maxSegmentLength) subdividedOutput.Add(Vector3.Lerp(from[i], from[i + 1], left / length));
            left -= length;
        }
        if (subdividedOutput.Count > 1 && Vector3.Distance(subdividedOutput[^1], from[^1]) < maxSegmentLength / 2) subdividedOutput[^1] = from[^1];
        else subdividedOutput.Add(from[^1]);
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
