namespace PexloGames;

// Leads the line past the player, his dinosaur and whatever else stands there, so that he sees the arrows and nobody blocks them.
partial class NavPathShape
{
    /// <summary>The distance of the line from a player on foot and from the side of a mount, and its change from one point to the next.</summary>
    const float besideWalker = 0.9f, besideBack = 0.6f, furtherPerPoint = 0.2f;

    /// <summary>The room between a mount and what it stops beside, the length over which the line turns aside, and how far it does so at most.</summary>
    const float besideTarget = 0.8f, turnsAsideOver = 8, mostAside = 4.5f;

    static readonly LayerMask posts = LayerMask.Of("Default", "Obstacle", "Tree");

    /// <summary>Leads the line around the player's dinosaur, so that it does not hide the arrows. He may ride it, or it waits beside him.</summary>
    void LeadPastBodies(Rider rider, Vector3 here)
    {
        float beside = rider.MountedDino is { } mount ? Footprint.Of(mount.Object).Radius + besideBack : besideWalker;
        bowLength = 0;
        if (!LeadPastOwnDino(rider, here) && !LeadRound(rider, here)) LeadBeside(beside);
        LeadPastOthers(rider, beside);
        LeadPastPosts();
        if (rider is { MountedDino: null, lastMountedDino: { Object.IsActive: true } waiting }) inTheWay.Add(Footprint.Of(waiting.Object));
        SoftenAll(beside);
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
        var shifts = new float[points.Length];
        int side = MathF.Sign(beside);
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

    /// <summary>
    /// Leads the line around animals that stand on it, on the side where that takes less. It may lead to one of them. Where so many stand
    /// that it would turn back between them, it leads on below them: they give way to whoever comes, and arrows in a knot lead nowhere.
    /// </summary>
    void LeadPastOthers(Rider rider, float clear)
    {
        const float stride = 0.5f, farthest = 9, softer = 0.8f;

        if (subdividedOutput.Count == 0) return;

        inTheWay.Clear();
        foreach (var other in BattleEntity.All)
        {
            if (other.IsDead || !other.Object.IsActive || other.Dino is not { } dino || dino == rider.MountedDino || dino == rider.lastMountedDino) continue;

            Avoid(Footprint.Of(dino.Object));
        }
        foreach (var scenery in StandingBody.All) Avoid(scenery.Footprint);
        if (inTheWay.Count == 0) return;

        var points = subdividedOutput.ToArray();
        var (right, left) = (Shifts(1), Shifts(-1));
        int blocked = Blocked(right) - Blocked(left);
        bool isRightBetter = blocked < 0 || blocked == 0 && right.Sum() <= -left.Sum();
        if ((Shifted(isRightBetter ? right : left) ?? Shifted(isRightBetter ? left : right)) is { } line)
            for (int i = 1; i < points.Length; i++) subdividedOutput[i] = line[i];
        else inTheWay.Clear();

        void Avoid(Footprint body)
        {
            if (body.DistanceTo(subdividedOutput[^1]) > clear && subdividedOutput.Exists(point => body.DistanceTo(point) < clear)) inTheWay.Add(body);
        }

        // Null if it would turn back where the way goes on.
        Vector3[]? Shifted(float[] shifts)
        {
            const float back = 0, on = 0.5f;

            var line = points.ToArray();
            for (int i = 1; i < line.Length; i++) line[i] += RightOf(points, i) * shifts[i];
            for (int i = 0; i < line.Length; i++)
                if (Straightness(line, i) < back && Straightness(points, i) > on) return null;
            return line;
        }

        // How many points still lie in somebody's way, because there is no room beside him.
        int Blocked(float[] shifts)
        {
            int count = 0;
            for (int i = 1; i < shifts.Length; i++)
                if (inTheWay.Exists(body => body.DistanceTo(points[i] + RightOf(points, i) * shifts[i]) < clear / 2)) count++;
            return count;
        }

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

    /// <summary>1 where the line goes straight on, 0 at a right angle, and less where it turns back.</summary>
    static float Straightness(Vector3[] line, int i)
    {
        const int reach = 3;
        return i < reach || i + reach >= line.Length ? 1
            : Vector3.Dot(((line[i] - line[i - reach]) with { Y = 0 }).Normalised(), ((line[i + reach] - line[i]) with { Y = 0 }).Normalised());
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

    /// <summary>
    /// Lets the line end beside its target, so that a mount which follows it hides nothing and the player can get off there. It ends before
    /// a target that is too large for that, and is empty once he is there. Returns false if the line does not reach the target.
    /// </summary>
    bool EndBeside(in Footprint target, Dino mount)
    {
        const float reaches = 3, arrived = 2;

        if (subdividedOutput.Count < 2 || target.DistanceTo(subdividedOutput[^1]) > reaches) return false;

        var body = Footprint.Of(mount.Object);
        float clear = body.Radius + besideTarget;
        if (body.GapTo(target, out _) < arrived)
        {
            subdividedOutput.Clear();
            return true;
        }
        int last = subdividedOutput.Count - 1;
        var side = RightOf([subdividedOutput[last - 1], subdividedOutput[last]], 1);
        if (Vector3.Dot(mount.Object.Forward, side) < 0) side = -side; // on which side he comes, he goes on
        if ((StepBeside(target, clear, side) ?? StepBeside(target, clear, -side)) is { } step)
            for (int i = 1; i <= last; i++) subdividedOutput[i] += step * Numbers.Soft(1 - (last - i) * maxSegmentLength / turnsAsideOver);
        else
            while (subdividedOutput.Count > 2 && target.DistanceTo(subdividedOutput[^1]) < clear) subdividedOutput.RemoveAt(subdividedOutput.Count - 1);
        return true;
    }

    /// <summary>The way from the end of the line to the first place with room beside the target. Null if there is none, or a fence before it.</summary>
    Vector3? StepBeside(in Footprint target, float clear, Vector3 side)
    {
        const float stride = 0.5f;

        var end = subdividedOutput[^1];
        for (float aside = 0; aside < mostAside; aside += stride)
        {
            var beside = end + side * aside;
            if (target.DistanceTo(beside) >= clear) return IsOpen(end, beside) && IsGround(beside) ? side * aside : null;
        }
        return null;
    }
}
