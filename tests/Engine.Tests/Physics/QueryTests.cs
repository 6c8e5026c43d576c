/*
 * Checks what rays and sphere overlaps find among colliders, terrain and trees. Each test starts
 * its own GameHost, builds a small scene inside game.Do and compares the answers of Physics with
 * places worked out by hand from the sizes of the shapes. The expected numbers depend on those
 * sizes, so a change to a scene needs new numbers in its checks.
 */
namespace PexloGames.Tests;

public class QueryTests
{
    static readonly Vector3 down = -Vector3.UnitY;

    [Fact]
    public void A_ray_meets_the_nearest_surface_of_every_kind_of_thing()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            // The height 10 + x / 2 puts the ground at 30 where x is 40, and at 50 where x is 80
            // and the tree stands. A slope of one half has the normal (-0.5, 1, 0) / √1.25, which
            // is (-0.447, 0.894, 0).
            Build.Ground((x, _) => 10 + x / 2, furnish: ground =>
            {
                ground.TreePrototypes.Add(new("Pine", 0.5f, 6));
                ground.Trees.Add(new(0, new(80, 50, 80), 0, 1, 1, new(1, 1, 1)));
            });
            // Turned by 45 degrees, the box points an edge at the ray along z, √(2² + 2²) = √8
            // before its centre. Two sides meet there, so that case leaves its normal at default
            // and the check skips it.
            Build.Box(new(20, 30, 20), new(4, 2, 4), Turn.Yaw(45), "Roof");
            Build.At(new(60, 60, 20), "Ball").Add<SphereCollider>().radius = 2;
            Build.At(new(60, 60, 60), "Post").Add<CapsuleCollider>().height = 6;
        });
        game.Frames(1);

        (Vector3 From, Vector3 Direction, string Meets, Vector3 Point, Vector3 Normal)[] cases =
        [
            (new(40, 90, 33.3f), down, "Ground", new(40, 30, 33.3f), new(-0.447f, 0.894f, 0)),
            (new(10, 30, 50), new(1, 0, 0), "Ground", new(40, 30, 50), new(-0.447f, 0.894f, 0)),
            (new(20, 90, 20), down, "Roof", new(20, 31, 20), Vector3.UnitY),
            (new(20, 30.5f, 10), Vector3.UnitZ, "Roof", new(20, 30.5f, 20 - MathF.Sqrt(8)), default),
            (new(60, 90, 20), down, "Ball", new(60, 62, 20), Vector3.UnitY),
            (new(50, 60, 20), new(3, 0, 0), "Ball", new(58, 60, 20), -Vector3.UnitX),
            (new(60, 90, 60), down, "Post", new(60, 63, 60), Vector3.UnitY),
            (new(75, 53, 80), Vector3.UnitX, "Ground", new(79.5f, 53, 80), -Vector3.UnitX),
        ];
        foreach (var (from, direction, name, point, normal) in cases)
        {
            // The tuple is filled from left to right, so Ray has set hit before the second part
            // reads it.
            var (isHit, hit) = game.Do(() => (Physics.Ray(from, direction, out var hit), hit));
            Assert.True(isHit, $"{name} from {from}");
            Assert.Equal(name, hit.Object.Name);
            Assert.True(Vector3.Distance(point, hit.Point) < 0.01f, $"{name}: {hit.Point} instead of {point}");
            Assert.True(normal == default || Vector3.Distance(normal, hit.Normal) < 0.01f, $"{name}: {hit.Normal} instead of {normal}");
            // Distances count in world units even if the direction is longer than one: along (3,
            // 0, 0) from 50 to the ball at 58 it is 8, not 8 / 3.
            Assert.Equal(Vector3.Distance(from, hit.Point), hit.Distance, 0.01f);
            Assert.Equal(name == "Ground", hit.Terrain is not null);
            // A limit just short of the hit finds nothing, so nothing nearer was passed over.
            Assert.False(game.Do(() => Physics.Ray(from, direction, out _, hit.Distance - 0.05f)));
        }
    }

    [Fact]
    public void A_ray_passes_what_it_is_not_meant_for()
    {
        using var game = new GameHost();
        // The box reaches from 4 to 6 in height, so a ray from 5 begins inside it and one from 6
        // on its surface.
        var box = game.Do(() => Build.Box(new(0, 5, 0), new(2)));
        bool Meets(Vector3 from, LayerMask? layers = null, TriggerRule triggers = TriggerRule.Usual) =>
            game.Do(() => Physics.Ray(from, down, out _, 100, layers, triggers));
        Vector3 above = new(0, 10, 0);

        Assert.True(Meets(above));
        Assert.False(Meets(new(0, 5, 0)), "begins inside");
        Assert.False(Meets(new(0, 6, 0)), "begins on the surface");
        Assert.False(Meets(above, LayerMask.Of("Terrain")));
        Assert.True(Meets(above, LayerMask.Of("Terrain", "Default")));

        box.isTrigger = true;
        Assert.True(Meets(above));
        Assert.False(Meets(above, triggers: TriggerRule.Ignore));

        // Without a mask this layer is left out; a mask that contains it, here Everything, finds
        // the box again.
        game.Do(() => box.Object.Layer = LayerTable.IgnoredByRays);
        Assert.False(Meets(above));
        Assert.True(Meets(above, LayerMask.Everything));

        game.Do(() => box.Enabled = false);
        Assert.False(Meets(above, LayerMask.Everything));
    }

    [Fact]
    public void Who_was_moved_is_found_at_the_new_place_at_once()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            var carrier = new SceneObject("Carrier");
            var ball = Build.At(new(1, 0, 0)).Add<SphereCollider>();
            ball.Object.SetParent(carrier);
            Collider[] found = new Collider[2];

            Assert.Equal([ball], Physics.OverlapSphere(new(1, 0, 0), 0.1f));
            // Only the parent moves and no frame runs before the next query, so queries and Bounds
            // must take in the change themselves: 200 + 1 = 201.
            carrier.Position = new(200, 0, 0);
            Assert.Empty(Physics.OverlapSphere(new(1, 0, 0), 0.1f));
            Assert.Equal(1, Physics.OverlapSphere(new(201, 0, 0), 0.1f, found));
            Assert.Equal(new Vector3(201, 0, 0), ball.Bounds.Centre);

            Objects.Destroy(carrier);
            Assert.Equal(0, Physics.OverlapSphere(new(201, 0, 0), 0.1f, found));
        });
    }

    [Fact]
    public void Overlaps_come_oldest_first_and_never_more_than_asked_for()
    {
        using var game = new GameHost();
        game.Do(() =>
        {
            // Seven and twenty share no divisor, so the boxes get each x from 0 to 19 once, in the
            // order 0, 7, 14, 1, 8 and so on. Age and place thus give different orders, and the
            // checks can tell them apart.
            var boxes = Enumerable.Range(0, 20).Select(i => Build.Box(new(i * 7 % 20, 0, 0), new(0.5f))).ToArray();
            Assert.Equal(boxes, Physics.OverlapSphere(new(10, 0, 0), 20));
            // Half a box is 0.25 wide, so the sphere reaches centres up to 3.25 away. Places are
            // whole numbers, so 3.2 lets in the boxes from 7 to 13.
            Assert.Equal(boxes.Where(box => MathF.Abs(box.Object.Position.X - 10) < 3.2f), Physics.OverlapSphere(new(10, 0, 0), 3));

            var few = new Collider[3];
            Assert.Equal(3, Physics.OverlapSphere(new(10, 0, 0), 20, few));
            Assert.Equal(boxes[..3], few);
        });
    }

    [Fact]
    public void A_mesh_is_hollow_unless_it_is_convex()
    {
        using var game = new GameHost();
        var (hollow, full) = game.Do(() =>
        {
            // A pyramid of many small triangles, two units wide and one high, twice as large here.
            Vector3[] corners = [new(-1, 0, -1), new(1, 0, -1), new(1, 0, 1), new(-1, 0, 1), new(0, 1, 0)];
            // Four sides that meet in corner 4, then two triangles for the square base.
            var mesh = new Mesh { Positions = corners, Triangles = [0, 4, 1, 1, 4, 2, 2, 4, 3, 3, 4, 0, 0, 1, 2, 0, 2, 3] };
            MeshCollider Pyramid(Vector3 at)
            {
                var o = Build.At(at);
                (o.LocalScale, o.Rotation) = (new(2), Turn.Yaw(90));
                var collider = o.Add<MeshCollider>();
                collider.mesh = mesh;
                return collider;
            }
            var full = Pyramid(new(100, 0, 0));
            full.isConvex = true;
            return (Pyramid(default), full);
        });
        game.Do(() =>
        {
            foreach (var pyramid in new[] { hollow, full })
            {
                var at = pyramid.Object.Position;
                // At twice the size the sides fall from height 2 in the middle to 0 at a distance
                // of 2. At 0.5 the surface is at 1.5, which is 7.5 below the start.
                Assert.True(Physics.Ray(at + new Vector3(0.5f, 9, 0), down, out var hit));
                Assert.Equal((pyramid, 7.5f), (hit.Collider, MathF.Round(hit.Distance, 3)));
                Assert.True(Vector3.Distance(new(0.7071f, 0.7071f, 0), hit.Normal) < 0.001f);
                // This sphere is 0.7 above the base and about 0.92 from the sides, so it touches
                // no triangle and only a filled shape contains it.
                Assert.Equal(pyramid == full, Physics.OverlapSphere(at + new Vector3(0, 0.7f, 0), 0.1f).Length == 1);
                Assert.Equal([pyramid], Physics.OverlapSphere(at + new Vector3(1.2f, 1, 0), 0.2f));
                // Inside the box around the pyramid but about 0.85 from its slope, so bounds alone
                // must not count as a hit.
                Assert.Empty(Physics.OverlapSphere(at + new Vector3(1.7f, 1.5f, 0), 0.2f));
            }
        });
    }
}
