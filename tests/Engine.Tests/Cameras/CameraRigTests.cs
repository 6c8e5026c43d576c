/*
 * Drives a CameraBrain with virtual cameras in a running game and checks where the eye ends up.
 * The constructor builds what the tests share: an eye that carries the Camera and the CameraBrain,
 * and a rider to follow. Tests change the scene through game.Do and let time pass with Frames or
 * Run; only then does Eye show the result. Where a blend is tested, a frame or more runs before
 * the second camera is added, so that the first is live and there is a picture to start from.
 */
namespace PexloGames.Tests;

public class CameraRigTests
{
    readonly GameHost game = new();
    readonly CameraBrain brain;
    readonly SceneObject rider;

    public CameraRigTests()
    {
        (brain, rider) = game.Do(() =>
        {
            var eye = new SceneObject("Eye");
            eye.Add<Camera>();
            return (eye.Add<CameraBrain>(), new SceneObject("Rider"));
        });
    }

    SceneObject Eye => brain.Object;

    T Camera<T>(int priority, Vector3 place = default) where T : VirtualCamera, new() => game.Do(() =>
    {
        var camera = Objects.Create<T>();
        (camera.priority, camera.Object.Position) = (priority, place);
        return camera;
    });

    /// <summary>
    /// Leaves orbits and axes at their defaults. The places expected by the tests, such as 6 behind
    /// the rider at a height of 2.5, rest on these defaults, so changing them breaks several tests
    /// at once.
    /// </summary>
    FreeLookCamera Orbiting()
    {
        var camera = Camera<FreeLookCamera>(10);
        game.Do(() => (camera.follow, camera.lookAt) = (rider, rider));
        return camera;
    }

    [Fact]
    public void The_camera_with_the_highest_priority_is_live_and_the_change_takes_its_time()
    {
        List<string> told = [];
        // No camera comes before the first one, so before is null and the first entry starts with
        // an empty name: " > Near".
        game.Do(() => brain.Activated.Add((now, before) => told.Add($"{before?.Object.Name} > {now.Object.Name}")));
        var near = Camera<VirtualCamera>(10);
        game.Do(() => near.Object.Name = "Near");
        game.Frames(1);
        Assert.Same(near, game.Do(() => brain.Live));

        var far = Camera<VirtualCamera>(10000, new(0, 0, 100));
        game.Do(() => far.Object.Name = "Far");
        // After 0.5 s the eye must still be under way and after 1.05 s exactly at its goal, so the
        // default blend has to end between these two times.
        game.Run(0.5f);
        Assert.InRange(Eye.Position.Z, 20, 80);
        game.Run(0.55f);
        Assert.Equal(100, Eye.Position.Z);

        game.Do(() =>
        {
            far.Object.ActiveSelf = false;
            // A blend of 0 s makes the way back a cut, which is why a single frame is enough
            // below.
            brain.defaultBlend.seconds = 0;
        });
        game.Frames(1);
        Assert.Equal(0, Eye.Position.Z);
        Assert.Equal([" > Near", "Near > Far", "Far > Near"], told);
    }

    [Fact]
    public void On_its_way_to_another_camera_the_picture_goes_over_a_hill_and_not_through_it()
    {
        game.Do(() => Build.Ground(static (x, _) => x is > 40 and < 60 ? 12 : 0));
        Camera<VirtualCamera>(10, new(30, 3, 50));
        game.Frames(2);
        Camera<VirtualCamera>(20, new(70, 2, 50));
        float before = Eye.Position.X;
        for (int i = 0; i < 60; i++)
        {
            game.Frames(1);
            // The cameras stand at heights 3 and 2, so a straight way would lead through the hill
            // of 12. Over its top the eye must keep to at least 13.99; the metre at either edge,
            // 40 to 41 and 59 to 60, is checked as low ground only.
            Assert.InRange(Eye.Position.Y, (Eye.Position.X is > 41 and < 59 ? 12 : 0) + 1.99f, 16);
            // The lower bound is the place of the frame before, so the eye may climb but not turn
            // back on its way.
            Assert.InRange(Eye.Position.X, before, 70);
            before = Eye.Position.X;
        }
    }

    [Theory]
    [InlineData(false, 10, 10)]
    [InlineData(true, 0, 1)]
    public void What_a_child_camera_sees_jumps_unless_it_is_told_to_glide(bool glides, float least, float most)
    {
        var parent = Camera<StateDrivenCamera>(10);
        game.Do(() =>
        {
            var child = Objects.Create<VirtualCamera>();
            child.Object.SetParent(parent.Object);
            child.follow = rider;
            child.followOffset = default;
            // Without damping the child itself jumps with the rider, so only Glide can be what
            // slows the picture down.
            child.followDamping = 0;
        });
        game.Run(0.1f);
        game.Do(() =>
        {
            // Glide is asked for before the rider moves, so that it starts from the old picture.
            // Two frames later the eye may have gone 1 of the 10 at most, and a second later it
            // has arrived.
            if (glides) parent.Glide();
            rider.Position = new(0, 0, 10);
        });
        game.Frames(2);
        Assert.InRange(Eye.Position.Z, least, most);
        game.Run(1);
        Assert.Equal(10, Eye.Position.Z, 3);
    }

    [Fact]
    public void Between_two_sides_of_the_same_thing_it_goes_around_it()
    {
        VirtualCamera Beside(int priority, Vector3 place)
        {
            var camera = Camera<VirtualCamera>(priority, place);
            game.Do(() =>
            {
                camera.lookAt = rider;
                camera.lookDamping = 0;
            });
            return camera;
        }
        Beside(10, new(0, 2, -6));
        game.Frames(1);
        Beside(20, new(1, 2, 6));
        for (int i = 0; i < 60; i++)
        {
            game.Frames(1);
            // The two places are 6.32 and 6.40 away from the rider, who stands at the origin. A
            // straight way between them would pass about 2 from him, far below the 6 demanded
            // here.
            Assert.InRange(Vector3.Distance(Eye.Position, rider.Position), 6, 6.5f);
            Assert.InRange(Numbers.Angle(Eye.Forward, rider.Position - Eye.Position), 0, 0.5f);
        }
        game.Frames(1);
        Assert.Equal(new(1, 2, 6), Eye.Position);
    }

    [Theory]
    [InlineData(0, 2, 8, 35, 130)]
    [InlineData(4, 5, 3, 50, -100)]
    [InlineData(-3, 1, -9, -20, 170)]
    public void Between_two_level_pictures_the_horizon_never_tilts(float x, float y, float z, float pitch, float yaw)
    {
        Camera<VirtualCamera>(10, new(0, 2, -6));
        game.Frames(1);
        var next = Camera<VirtualCamera>(20, new(x, y, z));
        game.Do(() => next.Object.Rotation = Turn.By(new(pitch, yaw, 0)));
        for (int i = 0; i < 70; i++)
        {
            game.Frames(1);
            // Without roll the axis to the right lies level at any pitch and yaw, so its height
            // alone shows a tilt. Plain interpolation between two level turns can roll on the way,
            // even though both ends are level.
            Assert.InRange(Eye.Right.Y, -0.01f, 0.01f);
        }
        Assert.Equal(new(x, y, z), Eye.Position);
    }

    [Fact]
    public void The_player_circles_around_the_rider_between_three_orbits()
    {
        var camera = Orbiting();
        game.Do(() => rider.Position = new(10, 0, 0));
        game.Frames(1);
        Assert.Equal(new Vector3(10, 2.5f, -6), Eye.Position);

        // xAxis is the angle around the rider and yAxis the choice of orbit. 90 degrees take the
        // eye from behind him to his -X side, and at 1 it is 3 away and 4.5 high: 10 - 3 = 7.
        game.Do(() => (camera.xAxis.value, camera.yAxis.value) = (90, 1));
        game.Frames(1);
        Assert.True(Vector3.Distance(new(7, 4.5f, 0), Eye.Position) < 0.01f, Eye.Position.ToString());

        // Only Mouse X gets input, so yAxis has to keep its 1, while xAxis must move and still
        // stay within -180 to 180.
        game.Do(() => CameraAxis.Input = name => name == "Mouse X" ? 1 : 0);
        game.Run(1);
        Assert.NotEqual(90, camera.xAxis.value);
        Assert.InRange(camera.xAxis.value, -180, 180);
        Assert.Equal(1, camera.yAxis.value);
    }

    [Fact]
    public void Left_alone_the_camera_swings_back_behind_its_target()
    {
        var camera = Orbiting();
        game.Do(() =>
        {
            camera.xAxis.value = 120;
            camera.headingRecentring.enabled = true;
        });
        // Recentring waits first: after 0.9 s the angle is still exactly 120. The wait and the
        // swing together must fit into 3.4 s.
        game.Run(0.9f);
        Assert.Equal(120, camera.xAxis.value);
        game.Run(2.5f);
        Assert.InRange(camera.xAxis.value, 0, 2);

        // The rider now looks along +X, so behind him is x = -6; the camera has to follow his
        // heading and not only a fixed angle.
        game.Do(() => rider.Rotation = Turn.Yaw(90));
        game.Run(1);
        Assert.InRange(Eye.Position.X, -6.1f, -5.8f);
    }

    [Fact]
    public void A_small_and_a_large_character_fit_into_the_picture_together()
    {
        var camera = Camera<VirtualCamera>(10, new(0, 3, -5));
        game.Do(() =>
        {
            var brute = new SceneObject("Brute") { Position = new(12, 0, 6) };
            var group = Objects.Create<TargetGroup>();
            group.Add(rider, 1, 1);
            group.Add(brute, 1, 4);
            // This member is destroyed after it has joined, so its entry is still in the list. If
            // it counted, the middle of the group would lie hundreds of units away and the other
            // two would leave the picture.
            group.Add(new SceneObject("Gone") { Position = new(900, 0, 0) });
            Objects.Destroy(group.members[2].target);
            camera.lookAt = group.Object;
            camera.groupFit = 0.9f;
            camera.lookDamping = 0;
        });
        game.Run(0.5f);

        foreach (var (middle, radius) in new[] { (Vector3.Zero, 1f), (new Vector3(12, 0, 6), 4f) })
        {
            var seen = middle - Eye.Position;
            // The angle to the middle plus the angle its radius covers gives the far edge of the
            // character. A radius of 4 seen from 8 away covers asin(0.5) = 30 degrees, so a middle
            // 10 degrees off the axis reaches to 40; that must lie within half the field of view.
            float angle = MathF.Acos(Vector3.Dot(seen, Eye.Forward) / seen.Length()) + MathF.Asin(radius / seen.Length());
            Assert.InRange(angle * 180 / MathF.PI, 0, camera.lens.fieldOfView / 2);
        }
    }

    [Fact]
    public void It_does_not_jump_back_when_somebody_far_away_joins_the_group()
    {
        const float mostInOneFrame = 0.7f;

        var camera = Camera<VirtualCamera>(10, new(0, 3, -5));
        var group = game.Do(() => Objects.Create<TargetGroup>());
        game.Do(() =>
        {
            group.Add(rider);
            camera.lookAt = group.Object;
            camera.groupFit = 0.8f;
        });
        game.Run(1);
        // The start is taken after a second of rest, so the way measured belongs to the newcomer
        // alone. It must be longer than 5 in total, yet no frame may take more than mostInOneFrame
        // of it.
        var (start, before, most) = (Eye.Position, Eye.Position, 0f);
        game.Do(() => group.Add(new SceneObject("Enemy") { Position = new(0, 0, 18) }));
        for (int i = 0; i < 90; i++)
        {
            game.Frames(1);
            (most, before) = (MathF.Max(most, Vector3.Distance(before, Eye.Position)), Eye.Position);
        }
        Assert.True(Vector3.Distance(start, Eye.Position) > 5);
        Assert.InRange(most, 0, mostInOneFrame);
    }

    [Fact]
    public void A_group_forgets_who_is_gone()
    {
        var group = game.Do(() => Objects.Create<TargetGroup>());
        for (int i = 0; i < 3; i++) game.Do(() =>
        {
            var enemy = Objects.Create<TargetGroup>().Object;
            group.Add(enemy);
            Objects.DestroyNow(enemy);
        });
        // By now three members have joined and been destroyed. Only the rider's entry may be left,
        // or a group that lives long would fill up with the dead.
        game.Do(() => group.Add(rider));
        Assert.Same(rider, Assert.Single(group.members).target);
    }

    [Fact]
    public void A_shake_ends_where_it_began()
    {
        Camera<VirtualCamera>(10, new(1, 2, 3));
        game.Frames(1);
        game.Do(() => Objects.Create<ImpulseSource>().Generate(new(0.5f, 1, 0)));
        float most = 0;
        for (int i = 0; i < 45; i++)
        {
            game.Frames(1);
            most = MathF.Max(most, Vector3.Distance(Eye.Position, new(1, 2, 3)));
        }
        // The lower bound proves that there was a shake at all; without it the comparison below
        // would also pass if Generate did nothing.
        Assert.InRange(most, 0.05f, 0.5f);
        Assert.Equal((new Vector3(1, 2, 3), Quaternion.Identity), (Eye.Position, Eye.Rotation));
    }

    [Fact]
    public void A_mixing_camera_stands_between_its_children_by_their_weights()
    {
        var mixer = Camera<MixingCamera>(20);
        game.Do(() =>
        {
            for (int i = 0; i < 3; i++)
            {
                var child = Objects.Create<VirtualCamera>();
                child.Object.Position = new(i * 10, 0, 0);
                child.Object.SetParent(mixer.Object);
            }
            // The weights go by the order of the children: 0 * 0.25 + 10 * 0 + 20 * 0.75 = 15. The
            // mixer stands at the origin, so its own place adds nothing.
            mixer.weights = [0.25f, 0, 0.75f];
        });
        game.Frames(1);
        Assert.Equal(15, Eye.Position.X, 3);
        Assert.Same(mixer, game.Do(() => brain.Live));
    }

    [Fact]
    public void A_hill_or_wall_between_camera_and_rider_brings_the_camera_nearer()
    {
        Orbiting();
        game.Frames(1);
        game.Do(() =>
        {
            // With a thickness of 0.5 the side towards the rider lies at z = -2.75, so the eye at
            // -6 has to come forward to about there or nearer.
            var wall = new SceneObject("Wall") { Position = new(0, 0, -3) };
            wall.Add<BoxCollider>().size = new(20, 20, 0.5f);
        });
        for (int frame = 0; frame < 45; frame++)
        {
            float before = Eye.Position.Z;
            game.Frames(1);
            Assert.InRange(Eye.Position.Z - before, -0.01f, 0.5f); // it does not jump
        }
        Assert.InRange(Eye.Position.Z, -2.8f, -1.5f);

        game.Do(() => Objects.Destroy(Objects.Named("Wall")));
        game.Run(2);
        Assert.InRange(Eye.Position.Z, -6.1f, -5.8f);
    }

    [Fact]
    public void It_looks_past_the_trunks_of_trees_and_stands_higher_on_a_slope()
    {
        Orbiting();
        game.Do(() => Build.Ground((_, z) => z < 36 ? 2 : 0, furnish: ground =>
        {
            ground.TreePrototypes.Add(new("Pine", 0.4f, 6));
            // The pine stands at z = 37, right between the rider at 40 and the eye at 34, so a
            // camera that took trunks for walls would stop in front of it.
            ground.Trees.Add(new(0, new(40, 0, 37), 0, 1, 1, new(1, 1, 1)));
        }));
        game.Do(() => rider.Position = new(40, 0, 40));
        game.Run(2);
        Assert.Equal(34, Eye.Position.Z, 0.1f); // the trunk at 37 does not hold it
        // The land under the eye is 2 high, and the orbit's 2.5 come on top: 4.5.
        Assert.InRange(Eye.Position.Y, 4.4f, 4.6f);

        game.Do(() => Objects.First<FreeLookCamera>()!.aboveLand = 0.4f);
        game.Run(4);
        Assert.InRange(Eye.Position.Y, 2.9f, 3.1f);
    }

    [Fact]
    public void A_view_that_turns_to_a_steep_slope_does_not_look_into_it()
    {
        const float steep = 3, nearest = 0.25f;

        Orbiting();
        // The slope starts at z = 38 and rises by 3 for each unit towards smaller z; the rider
        // stands on the flat in front of it. An angle of 180 puts the eye on the flat as well, and
        // turning to 0 sweeps it into the slope, 12 degrees a frame.
        game.Do(() => Build.Ground(static (_, z) => Math.Clamp((38 - z) * steep, 0, 40)));
        game.Do(() => rider.Position = new(40, 0, 42));
        game.Do(() => Objects.First<FreeLookCamera>()!.xAxis.value = 180);
        game.Run(2);
        for (int frame = 0; frame < 60; frame++)
        {
            game.Do(() => Objects.First<FreeLookCamera>()!.xAxis.value = Math.Max(0, 180 - frame * 12));
            game.Frames(1);
            // The height above the slope divided by sqrt(1 + 3 * 3) = 3.16 is the shortest
            // distance to it, so a distance of 0.25 needs about 0.79 of height. Beyond z = 38 the
            // ground is flat and the formula does not hold.
            if (Eye.Position.Z < 38) Assert.InRange((Eye.Position.Y - (38 - Eye.Position.Z) * steep) / MathF.Sqrt(1 + steep * steep), nearest, 40);
        }
    }

    [Fact]
    public void A_camera_beside_its_target_looks_over_the_grass_on_a_brow()
    {
        var camera = Camera<VirtualCamera>(10);
        game.Do(() =>
        {
            Build.Ground((x, _) => Math.Clamp(x - 42, 0, 3));
            rider.Position = new(40, 0, 40);
            camera.follow = rider;
            camera.lookAt = rider;
            camera.followOffset = new(9, 3, 0);
            camera.aboveGround = 4;
        });
        game.Run(2);
        // The eye stands 9 beside the rider, at x = 49, so 4/9 of the way to him is x = 45, where
        // the land reaches its full height of 3. The line of sight must pass at least 1.5 above
        // that.
        var brow = Vector3.Lerp(Eye.Position, rider.Position + Vector3.UnitY, 4 / 9f);
        Assert.InRange(brow.Y, 3 + 1.5f, 9);
        Assert.True(Numbers.Angle(Eye.Forward, rider.Position - Eye.Position) < 3, "it looks past its target");
    }

    [Fact]
    public void The_land_stays_under_the_finger_that_pushes_it()
    {
        game.Do(() =>
        {
            // With the brain switched off, TouchPanCamera alone moves the eye.
            brain.Enabled = false;
            (Eye.Position, Eye.Rotation) = (new(0, 80, -60), Turn.By(new(55, 0, 0)));
            Eye.Add<TouchPanCamera>().boundsMax = new(25, 512);
        });
        Vector3 Land(Vector2 at) => game.Do(() =>
        {
            var ray = Eye.Get<Camera>()!.RayThrough(at);
            // Follows the ray down to height 0: from 80 up with a direction of -0.5 in Y that is
            // 80 / 0.5 = 160 along it. The ray has to point downwards.
            return ray.At(-ray.From.Y / ray.Direction.Y);
        });
        void Touch(float x, float y, bool down = true)
        {
            game.Do(() => Input.SetPointer(new(x, y), down));
            game.Frames(1);
        }

        Touch(600, 300);
        var held = Land(new(600, 300));
        for (int i = 1; i <= 10; i++) Touch(600 + i * 5, 300 + i * 8);
        // The finger ends at 600 + 50 and 300 + 80, and the land first touched must now lie under
        // that point.
        Assert.InRange(Vector3.Distance(held, Land(new(650, 380))), 0, 0.1f);
        for (int i = 1; i <= 60; i++) Touch(650 - i * 10, 380);
        // The finger has gone 600 to the left, which pushes the eye to the right until boundsMax
        // stops it at exactly 25.
        Assert.Equal(25, Eye.Position.X);

        // The finger is lifted first, so that the change of height below comes from the wheel
        // alone.
        Touch(0, 0, down: false);
        float height = Eye.Position.Y;
        game.Do(() => Input.TurnWheel(2));
        game.Frames(1);
        Assert.InRange(Eye.Position.Y, height - 16, height - 8);
    }
}
