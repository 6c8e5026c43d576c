/*
 * Steers agents around each other and around obstacles that do not carve. AgentSteps calls Step
 * once per frame while time runs. Step takes a snapshot of the figures, agents first, and lets
 * each agent step with its index in it, which Avoid and HasArrivedBeside take as self. It then
 * looks at the agents again and lets KeepApart push overlapping ones apart.
 */
using System.Numerics;

namespace Engine;

/// <summary>All agents of a game. They avoid each other.</summary>
sealed class Crowd
{
    static readonly PerGame<Crowd> now = new(() => new Crowd(), lasting: true);

    /// <summary>The properties of an agent or obstacle that others have to avoid.</summary>
    readonly record struct Figure(Vector2 Place, float Height, Vector2 Velocity, float Radius, Vector2 Spine, int Priority, bool Stands, bool Avoids,
        NavAgent? Agent, bool IsSlight = false);

    readonly List<Figure> figures = [];

    public static Crowd Now => now.Value;

    public List<NavAgent> Members { get; } = [];

    public void Step()
    {
        figures.Clear();
        foreach (var agent in Members) figures.Add(Look(agent));
        int agents = figures.Count;
        foreach (var obstacle in NavWorld.Now.Obstacles)
        {
            if (obstacle.isCarving) continue;
            var (bounds, (spine, radius)) = (obstacle.Bounds, obstacle.Outline);
            figures.Add(new(new(bounds.Centre.X, bounds.Centre.Z), bounds.Min.Y, default, radius, spine, 0, true, true, null, obstacle.isSlight));
        }

        // Avoid compares places from one snapshot, whoever steps first. The second look is needed
        // because the agents have moved. KeepApart does not update it, so both of a pair work from
        // the same overlap.
        for (int i = 0; i < agents; i++) figures[i].Agent!.Step(this, i);
        for (int i = 0; i < agents; i++) figures[i] = Look(figures[i].Agent!);
        for (int i = 0; i < agents; i++) KeepApart(i);
    }

    static Figure Look(NavAgent agent) => new(
        new(agent.Ground.X, agent.Ground.Z), agent.Ground.Y, new(agent.Velocity.X, agent.Velocity.Z), agent.radius, agent.Spine,
        agent.priority, !agent.IsUnderWay, agent.avoidsOthers && agent.IsOnMesh && !agent.Squeezes, agent);

    /// <summary>Changes the desired direction to avoid others. If two agents walk towards each other, both keep to the right.</summary>
    public Vector2 Avoid(int self, Vector2 wish, float sideways)
    {
        const float ahead = 2.5f, leastSeconds = 0.4f, gap = 0.15f, farDistance = 8;
        var me = figures[self];
        if (!me.Avoids) return wish;

        float most = wish.Length();
        var bent = wish + new Vector2(wish.Y, -wish.X) * sideways;
        for (int i = 0; i < figures.Count; i++)
        {
            var other = figures[i];
            var between = other.Place - me.Place;
            float spines = me.Spine.Length() + other.Spine.Length();
            if (i == self || !other.Avoids || between.Length() > farDistance + spines || MathF.Abs(other.Height - me.Height) > NavMap.AgentHeight) continue;
            if (other.Agent.Alive() is null && IsGoal(other, me.Agent!)) continue;

            // Seen from the other figure, this agent moves with the difference of the velocities.
            // Without a difference the distance never changes, and there is no direction to divide
            // out.
            var approach = wish - other.Velocity;
            float pace = approach.Length();
            if (pace == 0) continue;

            var along = approach / pace;
            Vector2 right = new(along.Y, -along.X);
            // The moment when the centres are nearest. Two agents 6 apart that approach head-on at
            // speeds of 2 and 1 meet after 2 seconds, which is less than ahead, so they react. At
            // 0 or less they are already parting.
            float time = Vector2.Dot(between, along) / pace;
            float untilTheyMeet = time - (me.Spine.Length() + MathF.Abs(Vector2.Dot(other.Spine, along))) / pace;
            if (!(time > 0 && untilTheyMeet < ahead)) continue;

            var miss = between - approach * time;
            float distance = miss.Length(), room = me.Radius + other.Radius + MathF.Abs(Vector2.Dot(other.Spine, right)) + gap;
            if (distance >= room) continue;

            // Away from the side on which the other will pass. Head-on there is no such side, and
            // right points opposite ways for the two.
            var aside = distance > 0.05f ? -miss / distance : right;
            // The higher number gives way entirely and equals share the work. For a standing
            // figure the agent does all of it.
            float share = other.Stands || me.Priority > other.Priority ? 1 : me.Priority < other.Priority ? 0 : 0.5f;
            // With radii of 0.5 and equal priority, the head-on meeting above bends by 0.5 * 1.15
            // / 2, about 0.29. leastSeconds limits the push when they nearly touch.
            bent += aside * (share * (room - distance) / MathF.Max(untilTheyMeet, leastSeconds));
        }
        // Avoiding changes the direction but never adds speed, and a wish of zero stays zero.
        float length = bent.Length();
        return length > most ? bent * (most / length) : bent;
    }

    /// <summary>True if the agent walks to this very object, which it does not avoid.</summary>
    static bool IsGoal(in Figure thing, NavAgent agent)
    {
        const float near = 1.5f;
        return Vector2.Distance(thing.Place, new(agent.PathEnd.X, agent.PathEnd.Z)) < thing.Radius + near;
    }

    /// <summary>True if it touches an agent that rests at the same destination, so that it cannot get any nearer.</summary>
    public bool HasArrivedBeside(int self, NavAgent agent)
    {
        const float touching = 0.3f, sameGoal = 1;
        var me = figures[self];
        for (int i = 0; i < figures.Count; i++)
        {
            var other = figures[i];
            if (i == self || !other.Stands || other.Agent.Alive() is not { } rests || Apart(me, other).Length() > me.Radius + other.Radius + touching) continue;
            // The resting agent must be nearer to the goal. Otherwise one that rests farther out
            // would count as the end of the way.
            if (Vector3.Distance(rests.PathEnd, agent.PathEnd) < sameGoal
                && Vector3.Distance(rests.Ground, agent.PathEnd) < Vector3.Distance(agent.Ground, agent.PathEnd))
                return true;
        }
        return false;
    }

    /// <summary>Separates overlapping agents. Resting agents are moved only by other resting ones.</summary>
    void KeepApart(int self)
    {
        const float mostPushSpeed = 3;
        var me = figures[self];
        if (!me.Avoids) return;

        var way = Vector2.Zero;
        for (int i = 0; i < figures.Count; i++)
        {
            var other = figures[i];
            // Obstacles count as standing, so they push resting agents too.
            if (i == self || !other.Avoids || other.IsSlight || me.Stands && !other.Stands || MathF.Abs(other.Height - me.Height) > NavMap.AgentHeight)
                continue;
            if (Vector2.Distance(me.Place, other.Place) > me.Radius + other.Radius + me.Spine.Length() + other.Spine.Length()) continue;

            var away = Apart(me, other);
            float distance = away.Length(), overlap = me.Radius + other.Radius - distance;
            if (overlap <= 0.01f) continue;

            // Crossing bodies have no gap to show the way, so their centres decide.
            if (distance < 0.001f) away = me.Place - other.Place;
            if (away.Length() < 0.001f) away = new(MathF.Cos(self), MathF.Sin(self)); // at the same position, each moves in a direction of its own
            // With an overlap of 0.2, two walking agents move 0.1 each, but one that walks into a
            // resting one moves the whole 0.2.
            way += away.Length() == 0 ? default : away / away.Length() * (overlap * (other.Stands == me.Stands ? 0.5f : 1));
        }
        float most = mostPushSpeed * Time.Delta;
        if (way == Vector2.Zero) return;
        if (way.Length() > most) way *= most / way.Length();
        me.Agent!.GiveWay(way);
    }

    /// <summary>The vector between the nearest points of two long bodies.</summary>
    static Vector2 Apart(in Figure me, in Figure other)
    {
        // Starts at the centres and finds the nearest point on each body in turn, which approaches
        // the smallest distance.
        const int rounds = 3;
        var (mine, his) = (me.Place, other.Place);
        for (int i = 0; i < rounds; i++)
        {
            his = Nearest(other, mine);
            mine = Nearest(me, his);
        }
        return mine - his;

        // A spine reaches from the centre to one end, so -1 and 1 are the two ends. A body without
        // one is handled first, as it would divide by zero.
        static Vector2 Nearest(in Figure body, Vector2 to) =>
            body.Spine == Vector2.Zero ? body.Place
                : body.Place + body.Spine * Math.Clamp(Vector2.Dot(to - body.Place, body.Spine) / body.Spine.LengthSquared(), -1, 1);
    }
}
