/*
 * Measures loading areas, finding paths, moving agents and looking for colliders nearby, and
 * prints each result beside the figure to reach. Loading comes first and opens a game of its own
 * for each area. The other benches then share one game with the sample area, so what one of them
 * leaves in the scene is still there for the next. Timing.Best takes the times, and where there is
 * something to compare with, a plain flood, whole paths, a frame without agents or the bare
 * physics package is timed as well.
 */
using System.IO.Compression;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;
using PexloGames.Tests;

/// <summary>Walking, finding ways and looking around in a whole area.</summary>
static class WorldBench
{
    /// <summary>
    /// The 361 whistles are a square of 19 by 19, and Whistle has the 19 written into its sums, so
    /// both must change together. Look places as many characters as there are walkers.
    /// </summary>
    const int walkers = 60, obstacles = 200, whistles = 361, looks = 100;

    public static void Run()
    {
        LoadArea();
        using var _ = new RunningGame(new GameSetup { Content = new ContentFolder("content"), Code = [], WaitForBackground = true }).Enter();
        // The area has to stand and a frame has to run before the benches ask for places on it.
        SampleArea.Build(SampleArea.Land());
        GameLoop.RunFrame();
        Paths();
        Whistle();
        Walk();
        Look();
    }

    /// <summary>The first time brings the code to speed, and counts for players too.</summary>
    static void LoadArea()
    {
        // A new game for each area, left again at the end of the round, with a scene that holds
        // only the ground and the places of that area.
        foreach (string area in new[] { "Base", "Jungle", "Snow" })
        {
            var texts = new Dictionary<string, string> { ["scenes/Place"] = $$"""{ "children": { "Ground": { "template": "areas/Ground", "area": "{{area}}" }, "Places": { "template": "../made/areas/{{area}}.places" } } }""" };
            using var _ = new RunningGame(new GameSetup
            {
                Content = new ContentFolder("content", texts), Code = [typeof(Game).Assembly],
                WaitForBackground = true
            }).Enter();
            Scenes.Load("Place");
            GameLoop.RunFrame();

            byte[] file = File.ReadAllBytes($"content/made/areas/{area}.terrain");
            // The list makes each loading happen once. Without it, every Min below would load the
            // ground all over again, and the first time would not be the first any more.
            var times = Enumerable.Range(0, Timing.Times(10)).Select(_ => LoadGround(file)).ToList();
            // The packed data begins after the first five bytes. Cutting them off copies the
            // array, and that is part of this time.
            double unpacking = Enumerable.Range(0, Timing.Times(10)).Min(_ => Timing.Milliseconds(() => new BrotliStream(new MemoryStream(file[5..]), CompressionMode.Decompress)
                .CopyTo(Stream.Null)));
            // Each minimum is taken for itself, so the parts need not add up to the best total:
            // runs of 100 + 50 + 30 and 90 + 70 + 40 give a best of 180, but parts of 90, 50 and
            // 30.
            Console.WriteLine($"{area} from its file: first {times[0].Sum():0} ms, best {times.Min(parts => parts.Sum()):0} ms (to reach: 200 ms): ground {times.Min(parts => parts[0]):0}, "
                              + $"colliders {times.Min(parts => parts[1]):0}, ways {times.Min(parts => parts[2]):0}; unpacking the file alone {unpacking:0} ms");
        }
    }

    /// <summary>As if the area had never been there.</summary>
    static double[] LoadGround(byte[] file)
    {
        var terrain = Terrain.Active!;
        TerrainData data = null!;
        double ground = Timing.Milliseconds(() => data = TerrainData.Load(new MemoryStream(file)));
        // Collected into an array before anything is switched off. A lazy query would look again
        // later and find no enabled colliders to switch on.
        var built = Objects.All<MeshCollider>().Where(collider => collider.Enabled).ToArray();
        foreach (var collider in built) collider.Enabled = false;
        // Colliders get a new Mesh object, so that nothing kept for the old one can be used again.
        // Those that shared a mesh share the new one too, or more would be built than in a real
        // loading.
        foreach (var alike in built.GroupBy(collider => collider.mesh))
        {
            var mesh = new Mesh { Positions = alike.Key!.Positions, Triangles = alike.Key.Triangles };
            foreach (var collider in alike) collider.mesh = mesh;
        }
        // The terrain is off while its data is exchanged, so that what follows from the new data
        // is timed when it is switched on below.
        terrain.Enabled = false;
        terrain.data = data;
        double colliders = Timing.Milliseconds(() =>
        {
            terrain.Enabled = true;
            foreach (var collider in built) collider.Enabled = true;
        });
        // The ways are baked last, with terrain and colliders in place again. LoadArea reads the
        // three times by their position: ground, colliders, ways.
        return [ground, colliders, Timing.Milliseconds(terrain.Object.Get<NavSurface>()!.Bake)];
    }

    static void Paths()
    {
        // The two places are 90 and 40 units apart along the axes, about 98 in a straight line,
        // before they are moved to the nearest walkable ones.
        Tell("a path of 100 units", Place(-150, -160), Place(-60, -120), 150);
        Tell("a path across the area", Place(-380, -300), Place(360, 330), 4000);

        static void Tell(string what, Vector3 from, Vector3 to, int most)
        {
            // One path object is filled again and again, so its status and corners below are those
            // of the last search.
            var path = new NavPath();
            double micro = Timing.Best(() => Navigation.FindPath(from, to, path), 10).Micro;
            Console.WriteLine($"{what}: {micro:0} µs, {path.Status}, {path.Corners.Count} corners (to reach: {most} µs); a flood over plain cells {Timing.Best(() => Flood(from, to), 1).Micro:0} µs");
        }
    }

    static void Whistle()
    {
        var from = Place(0, 0);
        var filter = new NavFilter(0, Navigation.AllAreas);
        var path = new NavPath();
        // The goals lie two units apart, up to 18 to each side: the first is at (-18, -18) from
        // the start, and number 180 is the start itself. They keep the height of the start.
        Vector3[] goals = [.. Enumerable.Range(0, whistles).Select(i => from + new Vector3(i % 19 - 9, 0, i / 19 - 9) * 2)];
        // Counted apart from the timing, which throws the answers away.
        int reached = goals.Count(goal => Navigation.CanReach(from, goal, filter));
        double tests = Timing.Best(() => { foreach (var goal in goals) Navigation.CanReach(from, goal, filter); }).Micro;
        // Ten steps a round instead of the usual hundred.
        double paths = Timing.Best(() => { foreach (var goal in goals) Navigation.FindPath(from, goal, path, filter); }, 10).Micro;
        Console.WriteLine($"{whistles} tests whether a place can be reached, {reached} can: {tests:0} µs (to reach: 200 µs); as many whole paths {paths:0} µs");
    }

    static void Walk()
    {
        for (int i = 0; i < obstacles; i++)
        {
            // Ten rows of 20 rocks, 6 units apart in x and 12 in z, from (-170, -200) to (-56,
            // -92).
            var obstacle = new SceneObject("Rock") { Position = Place(-170 + i % 20 * 6, -200 + i / 20 * 12) }.Add<NavObstacle>();
            obstacle.isCarving = true;
            obstacle.size = new(1.5f);
        }
        // The agents are asked for halfway between the rocks: x -167 lies between -170 and -164, z
        // -194 between -200 and -188.
        var herd = Enumerable.Range(0, walkers)
            .Select(i => new SceneObject("Animal") { Position = Place(-167 + i % 10 * 12, -194 + i / 10 * 12) }.Add<NavAgent>()).ToArray();
        // Noted before the first frame, while everybody still stands at the start. These places
        // are the destinations later.
        Vector3[] homes = [.. herd.Select(agent => agent.Object.Position)];
        GameLoop.RunFrame();

        int turn = 0, going = 0;
        // These steps are not measured; they set the herd going, so that the timing does not begin
        // with everybody standing.
        for (int i = 0; i < 300; i++) Step();
        var (micro, bytes) = Timing.Best(Step);
        // Switched off but not yet destroyed, so that the next timing is of the same scene without
        // moving agents. The difference is what the agents cost.
        foreach (var agent in herd) agent.Enabled = false;
        double still = Timing.Best(GameLoop.RunFrame).Micro;
        // The agents go, but the rocks stay in the scene for Look.
        foreach (var agent in herd) Objects.Destroy(agent.Object);
        Console.WriteLine($"{walkers} agents among {obstacles} obstacles, {going} on their way: {micro - still:0} µs, {bytes} bytes a frame (to reach: 500 µs, 0 bytes); a frame without them {still:0} µs");

        // Everybody always has somewhere to go.
        void Step()
        {
            // Starts from 0 each step, so the figure printed is that of the last measured frame.
            going = 0;
            foreach (var agent in herd)
            {
                // An agent whose path is still being searched is left alone. As 7 and 60 have no
                // common divisor, 60 turns in a row name each home once: 13, 20, 27 and so on.
                // With another number of walkers this has to be checked again.
                if (agent.HasPath) going++;
                else if (!agent.IsPathPending) agent.Destination = homes[(turn++ * 7 + 13) % walkers];
            }
            GameLoop.RunFrame();
        }
    }

    static void Look()
    {
        // Six rows of 10, two units apart, so that a look with a radius of 4 finds many
        // neighbours.
        var places = Enumerable.Range(0, walkers).Select(i => Place(i % 10 * 2 - 10, i / 10 * 2 - 6)).ToArray();
        var plain = new DynamicTree(static (_, _) => false);
        foreach (var place in places)
        {
            // The same places go into the scene and into a bare tree of the physics package, so
            // that both searches face the same task.
            new SceneObject("Character") { Position = place, Layer = LayerTable.Index("Horse") }.Add<CapsuleCollider>();
            plain.AddProxy(new Body(place), active: false);
        }
        GameLoop.RunFrame();

        // Has room for all characters, so a look cannot run out of it.
        var found = new Collider[walkers];
        var near = new List<IDynamicTreeProxy>();
        var layers = LayerMask.Of("Horse");
        var ball = new SphereShape(4);
        int ours = 0, theirs = 0;
        // The 100 looks go around the 60 places, so the first 40 have two turns. The count starts
        // anew in every step and is that of one step when printed.
        var (micro, bytes) = Timing.Best(() =>
        {
            ours = 0;
            for (int i = 0; i < looks; i++) ours += Physics.OverlapSphere(places[i % walkers], 4, found, layers);
        });
        double package = Timing.Best(() =>
        {
            theirs = 0;
            for (int i = 0; i < looks; i++)
            {
                near.Clear();
                // The tree only compares boxes and also yields characters in the corners, outside
                // the ball. The exact test below sorts them out.
                plain.Query(near, new JBoundingBox(places[i % walkers] - new Vector3(4), places[i % walkers] + new Vector3(4)));
                foreach (var proxy in near)
                    if (NarrowPhase.Overlap(ball, Body.Shape, JQuaternion.Identity, ((Body)proxy).Place - places[i % walkers])) theirs++;
            }
        }).Micro;
        Console.WriteLine($"{looks} looks around among {walkers} characters: {micro:0} µs, {bytes} bytes, {ours} found; the physics package alone {package:0} µs, {theirs} found; ratio {micro / package:0.0} (to reach: 2)");
    }

    /// <summary>
    /// Moves a point at height 20 to a walkable place within 60 units, so callers need not know how
    /// high the ground is.
    /// </summary>
    static Vector3 Place(float x, float z)
    {
        Navigation.Sample(new(x, 20, z), out var place, 60);
        return place;
    }

    /// <summary>As one would do it at first: ring by ring over all half units until the goal is reached.</summary>
    static int Flood(Vector3 from, Vector3 to)
    {
        // Cells are half a unit wide, so the grid spans 1024 units. Rows lie one after another,
        // and a step of one side leads to the next row.
        const int side = 2048;
        // New for every search, so its cost is part of the time.
        var seen = new bool[side * side];
        var open = new Queue<int>();
        int goal = Cell(to);
        open.Enqueue(Cell(from));
        while (open.TryDequeue(out int here) && here != goal)
            foreach (int next in (ReadOnlySpan<int>)[here - 1, here + 1, here - side, here + side])
                if (next >= 0 && next < seen.Length && !seen[next])
                {
                    // Marked when it is queued, not when it is taken out, or several neighbours
                    // would queue the same cell.
                    seen[next] = true;
                    open.Enqueue(next);
                }
        return open.Count;

        // Doubles before cutting off the fraction: 10.7 units from the edge is cell 21. The point
        // must lie inside the area, or the index does not fit the grid.
        static int Cell(Vector3 at) => (int)((at.Z + SampleArea.Half) * 2) * side + (int)((at.X + SampleArea.Half) * 2);
    }

    /// <summary>A character as the physics package sees it.</summary>
    sealed class Body(Vector3 place) : IDynamicTreeProxy
    {
        public static readonly CapsuleShape Shape = new(0.5f, 1);

        public Vector3 Place => place;
        public int SetIndex { get; set; } = -1;
        public int NodePtr { get; set; }
        public JVector Velocity => JVector.Zero;
        /// <summary>
        /// A capsule with radius 0.5 and a straight part of 1 reaches 0.5 + 0.5 = 1 up and down,
        /// hence the half sizes.
        /// </summary>
        public JBoundingBox WorldBoundingBox => new(place - new Vector3(0.5f, 1, 0.5f), place + new Vector3(0.5f, 1, 0.5f));
    }
}
