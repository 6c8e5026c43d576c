/*
 * Runs the shipped models and controllers frame by frame and checks what a player would notice:
 * jumping joints, missed attack and roar events, mouths that miss the ground, riders that slip off
 * their points. Poses are compared in the object's own space unless PointToWorld is used, so
 * moving an object does not by itself change them. Several tests compare a character whose pose is
 * wanted in every frame with one that is rarely asked. The host advances 60 frames per second,
 * which the loops over frames rely on. Limits are mostly shares of the model's size, because the
 * dinosaurs differ in size.
 */
namespace PexloGames.Tests;

/// <summary>The real models with their real controllers.</summary>
public class CharacterTests
{
    readonly GameHost game = new();

    /// <summary>
    /// Stays inactive until everything is set, so the animator starts with its model and
    /// controller. AttachmentPoints make the pose wanted in every frame; without them nobody asks
    /// for it but the test.
    /// </summary>
    Animator Create(string model, string controller, bool hasPoints = true) => game.Do(() =>
    {
        var o = new SceneObject(model) { ActiveSelf = false };
        var animator = o.Add<Animator>();
        animator.model = ModelFile.Load(model);
        animator.controller = Assets.Load<AnimatorController>("animation/" + controller);
        if (hasPoints) o.Add<AttachmentPoints>();
        o.ActiveSelf = true;
        return animator;
    });

    /// <summary>
    /// Yields one case for each model file in the folder, so a new dinosaur is tested without a
    /// change here.
    /// </summary>
    public static TheoryData<string> Dinosaurs =>
        [.. Directory.GetFiles(Repository.Folder("content/made/dinosaurs"), "*.glb").Select(file => "dinosaurs/" + Path.GetFileNameWithoutExtension(file))];

    [Theory]
    [MemberData(nameof(Dinosaurs))]
    public void No_part_of_a_dinosaur_jumps_whatever_it_does(string model)
    {
        var dino = Create(model, "Dinosaur");
        var pose = dino.Pose!;
        int[] joints = [.. dino.model!.Nodes.Index().Where(node => node.Item.Kind == ModelNodeKind.Joint).Select(node => node.Index)];
        // The distance from the first node to the farthest joint serves as the size, so that one
        // limit fits large and small models.
        float length = joints.Max(joint => Vector3.Distance(pose[joint].Position, pose[0].Position));
        // Kept across the calls of Play below, so the very frame in which a parameter changes is
        // compared with the one before it.
        var before = joints.ToDictionary(joint => joint, joint => pose[joint].Position);

        void Play(float seconds, Action what)
        {
            game.Do(what);
            // 1.5 seconds are 90 frames, each of them checked.
            for (int i = 0; i < seconds * 60; i++)
            {
                game.Frames(1);
                foreach (int joint in joints)
                {
                    float moved = Vector3.Distance(pose[joint].Position, before[joint]) / length;
                    // At a size of 2, a joint may move less than 0.28 in one frame.
                    Assert.True(moved < 0.14f,
                        $"{dino.model.Nodes[joint].Name} jumps {moved:0.00} of its size, from {dino.State.Name} to {dino.NextState?.Name}");
                    before[joint] = pose[joint].Position;
                }
            }
        }

        Play(1, () => { });
        Play(1.5f, () => dino.SetFloat("velY", 1));
        Play(1.5f, () => dino.SetFloat("velY", 4));
        Play(0.6f, () => dino.SetBool("attacking", true));
        Play(1.5f, () => dino.SetBool("attacking", false));
        Play(1, () => dino.SetFloat("velY", 0));
        Play(0.5f, () => dino.SetTrigger("Hit"));
        // Roar gets only 0.2 seconds before the stun, so that one change follows closely on
        // another.
        Play(0.2f, () => dino.SetTrigger("Roar"));
        Play(1, () => dino.SetBool("stunned", true));
        Play(1, () => dino.Play("Dead"));
    }

    /// <summary>A pose is mixed only when somebody asks for it.</summary>
    [Fact]
    public void Whom_nobody_has_watched_stands_like_who_was_watched_all_the_time()
    {
        var both = WatchedAndAlone();
        foreach (string state in (string[])["Move", "Attack 1", "Eating", "Dead"])
        {
            game.Do(() =>
            {
                foreach (var dino in both)
                {
                    dino.SetFloat("velY", state == "Move" ? 3 : 0);
                    dino.Play(state);
                }
            });
            // Nobody asks for the second one's pose during this time; AssertAlike is the first to
            // do so after the change of state.
            game.Run(0.3f);
            AssertAlike(both, state);
        }
    }

    /// <summary>
    /// The three cases are: left running, switched off and on again between states, and left
    /// running with full weariness.
    /// </summary>
    [Theory]
    [InlineData(false, 0), InlineData(true, 0), InlineData(false, 1)]
    public void Who_is_seen_in_few_pictures_moves_like_who_is_watched_all_the_time(bool isSwitchedOn, float weariness)
    {
        var both = WatchedAndAlone();
        foreach (var dino in both) (dino.keepsState, dino.Weariness) = (true, weariness);
        game.Do(() => Array.ForEach(both, static dino => dino.Play("Move"))); // each begins at a place of its own
        game.Run(0.3f);
        foreach (string state in (string[])["Eating", "Dead", "Move"])
        {
            if (isSwitchedOn) game.Do(() => Array.ForEach(both, static dino => dino.Enabled = false));
            game.Run(0.5f);
            // Asks the unwatched one for a single pose, one frame before the change, so that it
            // enters the change with a recent pose and not only with those from the last round.
            game.Do(() => both[1].Pose![1]);
            game.Frames(1);
            game.Do(() =>
            {
                foreach (var dino in both)
                {
                    // Changes something only in the case that switched them off above.
                    dino.Enabled = true;
                    dino.Play(state);
                }
            });
            // Six pictures with three frames between them cover 0.3 seconds, so the first ones
            // fall right after the change of state.
            for (int picture = 0; picture < 6; picture++)
            {
                game.Frames(3);
                AssertAlike(both, $"{state}, picture {picture}");
            }
        }
    }

    /// <summary>Two of a kind. Somebody asks for the first one's pose in every frame, because things hang on it.</summary>
    Animator[] WatchedAndAlone() => [Create("dinosaurs/TriceratopsA", "Dinosaur"), Create("dinosaurs/TriceratopsA", "Dinosaur", hasPoints: false)];

    /// <summary>
    /// Asking for the poses is itself what makes the unwatched one mix its pose, so how often this
    /// is called is part of the test. Only positions are compared, for all nodes and not just
    /// joints.
    /// </summary>
    void AssertAlike(Animator[] both, string when) => game.Do(() =>
    {
        for (int node = 0; node < both[0].model!.Nodes.Length; node++)
            Assert.True(Vector3.Distance(both[0].Pose![node].Position, both[1].Pose![node].Position) < 0.001f, $"{when}: {both[0].model!.Nodes[node].Name}");
    });

    [Theory]
    [MemberData(nameof(Dinosaurs))]
    public void A_dinosaur_tells_when_its_attacks_land_and_when_its_roar_begins_and_ends(string model)
    {
        var dino = Create(model, "Dinosaur");
        var heard = game.Do(() => dino.Object.Add<Listener>()).Heard;
        foreach (int attack in new[] { 0, 1 })
        {
            game.Do(() =>
            {
                // The index is set together with the flag, so the attack that starts is already
                // the wanted one.
                dino.SetInt("attackAnimIndex", attack);
                dino.SetBool("attacking", true);
            });
            game.Run(0.3f);
            // Switched off after 0.3 seconds, while the 3 seconds that follow leave time for the
            // hit to land. Exactly one is expected for each attack.
            game.Do(() => dino.SetBool("attacking", false));
            game.Run(3);
        }
        game.Do(() => dino.SetTrigger("Roar"));
        game.Run(4);
        // The whole list is compared, so an event that is missing, doubled or out of order fails.
        Assert.Equal(["hit", "hit", "roar", "silence"], heard);
    }

    [Theory]
    [MemberData(nameof(Dinosaurs))]
    public void Who_eats_or_drinks_has_his_mouth_on_the_ground(string model)
    {
        var dino = Create(model, "Dinosaur");
        int mouth = dino.model!.NodeIndex("Mouth");
        float length = Vector3.Distance(dino.Pose![mouth].Position, dino.Pose[0].Position);
        foreach (string deed in new[] { "eating", "drinking" })
        {
            game.Do(() => dino.SetBool(deed, true));
            // Min runs the game as it goes through the range: 360 frames, and the lowest height of
            // the mouth among them.
            float lowest = Enumerable.Range(0, 6 * 60).Min(_ =>
            {
                game.Frames(1);
                return dino.Pose[mouth].Position.Y;
            });
            // The object stands at height 0, so the height in the pose is the height above the
            // ground. With a length of 2 the mouth has to come below 0.24.
            Assert.True(lowest < 0.12f * length, $"{deed}, its mouth stays {lowest:0.0} above the ground");
            game.Do(() => dino.SetBool(deed, false));
            game.Run(1);
        }
    }

    [Fact]
    public void A_rider_is_thrown_back_when_his_mount_leaps_off_and_sits_upright_again()
    {
        var rider = Create("people/Man", "Rider");
        int head = rider.model!.NodeIndex("skull");
        game.Do(() => rider.SetBool("OnDino", true));

        (float Least, float Most) HeadWhile(float seconds, float speed)
        {
            // ToList is needed: without it, Min and Max would each run all the frames again and
            // move the rider twice.
            var places = Enumerable.Range(0, (int)(seconds * 60)).Select(_ =>
            {
                // A speed of 9 moves him 0.15 per frame. The head is measured relative to the
                // object, so only his leaning shows in the result.
                game.Do(() => rider.Object.Position += Vector3.UnitZ * speed / 60);
                game.Frames(1);
                return rider.Pose![head].Position.Z;
            }).ToList();
            return (places.Min(), places.Max());
        }

        // The result is dropped: this second lets him settle on the saddle before the sitting
        // range is measured.
        HeadWhile(1, 0);
        var sitting = HeadWhile(2, 0);
        Assert.True(HeadWhile(0.5f, 9).Least < sitting.Least - 0.1f, "he does not feel that it runs off");
        // Two seconds at constant speed for the swing to fade, after which the head has to be back
        // in its sitting range.
        HeadWhile(2, 9);
        Assert.InRange(HeadWhile(2, 9).Least, sitting.Least - 0.02f, sitting.Most);
        Assert.True(HeadWhile(0.5f, 0).Most > sitting.Most + 0.1f, "he does not feel that it stops");
        // Six frames of more than 33 metres each, like a change of place. The lean must stay
        // limited even then.
        Assert.InRange(HeadWhile(0.1f, 2000).Least, sitting.Least - 0.3f, sitting.Most + 0.3f);
    }

    [Theory]
    [InlineData("attacking"), InlineData("Roar")]
    public void A_flyer_opens_its_beak_in_the_air_too(string deed)
    {
        var flyer = Create("dinosaurs/PteranodonA", "Dinosaur");
        int skull = flyer.model!.NodeIndex("skull"), jaw = flyer.model.NodeIndex("jaw");
        float WidestIn(int frames) => Enumerable.Range(0, frames).Max(_ =>
        {
            game.Frames(1);
            // Abs because q and -q are the same rotation, Min because rounding can push the
            // product above 1, where Acos gives NaN. The result is half the angle between the two:
            // a product of 0.98 gives 0.2, for an angle of 0.4.
            return MathF.Acos(MathF.Min(1, MathF.Abs(Quaternion.Dot(flyer.Pose![skull].Rotation, flyer.Pose[jaw].Rotation))));
        });
        game.Do(() => flyer.SetBool("Flying", true));
        game.Run(3);
        // Measured after three seconds of taking off. The widest value of ordinary flight is the
        // base that the deed has to exceed by 0.1.
        float shut = WidestIn(60);
        game.Do(() =>
        {
            // Roar is a trigger and attacking is a flag, so each needs its own call.
            if (deed == "Roar") flyer.SetTrigger(deed);
            else flyer.SetBool(deed, true);
        });
        Assert.InRange(WidestIn(60), shut + 0.1f, 1);
    }

    [Fact]
    public void Hands_and_feet_of_a_rider_stay_where_they_belong_while_the_mount_runs()
    {
        var (dino, rider) = (Create("dinosaurs/VelociraptorA", "Dinosaur"), Create("people/Man", "Rider"));
        // The order has to match the Limb enum, because its numbers are used as indices into the
        // goals.
        string[] points = ["leftHandPoint", "rightHandPoint", "leftFootPoint", "rightFootPoint"];
        var goals = game.Do(() => points.Select(name => dino.Object.Find(name)).ToArray());
        game.Do(() =>
        {
            rider.Object.SetParent(dino.Object.Find("saddleNode"), keepWorldPlace: false);
            rider.Object.LocalPosition = new(0, 0.2f, 0);
            rider.SetBool("OnDino", true);
            rider.Reaching.Add(_ =>
            {
                // Reads the goals anew each time it is called, so replacing an entry later
                // redirects the limb without another handler.
                for (int i = 0; i < 4; i++) rider[(Limb)i].Set(goals[i]);
            });
        });
        game.Run(0.5f);

        // The name of the limb has to be the name of a node in the model. The pose is converted to
        // world space because the goals move with the mount.
        Vector3 At(Limb limb) => game.Do(() => rider.Object.PointToWorld(rider.Pose![rider.model!.NodeIndex(limb.ToString())].Position));
        game.Do(() => dino.SetFloat("velY", 4));
        for (int i = 0; i < 60; i++)
        {
            game.Frames(1);
            foreach (var limb in Enum.GetValues<Limb>()) Assert.InRange(Vector3.Distance(goals[(int)limb]!.Position, At(limb)), 0, 0.02f);
        }

        // The left hand lets go and takes the other's place: that takes a moment.
        game.Do(() => goals[0] = goals[1]);
        // Taken after the goal has changed but before a frame has passed, so the first step
        // towards the new goal is checked as well.
        var before = At(Limb.LeftHand);
        for (int i = 0; i < 30; i++)
        {
            game.Frames(1);
            // At most 0.06 in a frame, so the hand has to glide instead of leaping to the other
            // point.
            Assert.InRange(Vector3.Distance(before, At(Limb.LeftHand)), 0, 0.06f);
            before = At(Limb.LeftHand);
        }
        Assert.InRange(Vector3.Distance(before, goals[1]!.Position), 0, 0.08f); // his arm is too short whenever a step lifts him
    }

    [Fact]
    public void Mounting_and_dismounting_tell_when_they_are_over()
    {
        var rider = Create("people/Man", "Rider");
        var heard = game.Do(() => rider.Object.Add<Listener>()).Heard;
        game.Do(() =>
        {
            rider.SetTrigger("Mount");
            rider.SetBool("OnDino", true);
        });
        game.Run(3);
        // The last state is appended to a copy of the list, so one comparison covers the events
        // and where they led.
        Assert.Equal("up, Ride", string.Join(", ", heard.Append(game.Do(() => rider.State.Name))));

        game.Do(() => rider.SetTrigger("Dismount"));
        game.Run(2);
        // "up" is still there from mounting. The rider stays in Dismount until OnDino is taken
        // away below.
        Assert.Equal("up, down, Dismount", string.Join(", ", heard.Append(game.Do(() => rider.State.Name))));
        game.Do(() => rider.SetBool("OnDino", false));
        game.Run(0.5f);
        Assert.Equal("Idle", game.Do(() => rider.State.Name));
    }

    [Fact]
    public void Sixty_characters_allocate_nothing()
    {
        var herd = Enumerable.Range(0, 60).Select(i => Create("dinosaurs/TriceratopsA", "Dinosaur")).ToArray();
        game.Do(() => Array.ForEach(herd, dino => dino.SetFloat("velY", 2)));
        // Two seconds to warm up, so that what is allocated once at the start is not counted.
        game.Run(2);
        Assert.Equal(0, game.Allocates(() =>
        {
            for (int i = 0; i < 60; i++) GameLoop.RunFrame();
        }));
    }

    /// <summary>
    /// The animation events of the real clips call these methods by name, so renaming one silences
    /// it.
    /// </summary>
    sealed class Listener : Component
    {
        public List<string> Heard { get; } = [];

        [ByName] public void ReachedCastingFrame() => Heard.Add("hit");
        [ByName] public void ReachedRoarStartFrame() => Heard.Add("roar");
        [ByName] public void ReachedRoarFinishFrame() => Heard.Add("silence");
        [ByName] public void Mounted() => Heard.Add("up");
        [ByName] public void Unmounted() => Heard.Add("down");
        /// <summary>
        /// Accepts the event without writing it down, so it stays out of the lists that the tests
        /// compare.
        /// </summary>
        [ByName] public void SpawnWalkParticles(int foot) { }
    }
}
