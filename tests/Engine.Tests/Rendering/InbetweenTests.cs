/*
 * Pins down what a picture shows when it falls between two game steps. `Inbetweens.Wanted` is the
 * share of the way from the step before to the latest one. A `Witness` acts as painter and reads
 * the scene in `Begin`, while things are at their in-between places; reading through `game.Do`
 * afterwards gives the real places, which a picture must leave as they are. `Walker` and `Gust`
 * change by a fixed amount per step, so the expected values can be worked out by hand.
 */
using System.Reflection;

namespace PexloGames.Tests;

public class InbetweenTests
{
    /// <summary>Notes where everything is at the moment of the picture.</summary>
    sealed class Witness(Func<object?[]> look) : IPainter
    {
        public object?[] Seen = [];

        public bool WantsPicture => true;
        /// <summary>
        /// The look runs here and not when the test asks, because the in-between places hold only
        /// while a picture is made.
        /// </summary>
        public void Begin() => Seen = look();
        public void Draw(CameraView view) { }
        public void End(DrawList overAll) { }
        public Texture Capture() => Texture.SoftDot;
    }

    /// <summary>Goes and turns evenly, and jumps when it is told to.</summary>
    sealed class Walker : Component
    {
        public float jump;

        protected override void Tick()
        {
            Object.Position += new Vector3(0.1f + jump, 0, 0);
            Object.Rotation *= Turn.By(new(0, 10, 0));
            // The jump goes into a single step: from 0.2 a jump of 5 leads to 0.2 + 0.1 + 5 = 5.3,
            // and the next step is 0.1 again.
            jump = 0;
        }
    }

    [Fact]
    public void A_picture_between_two_steps_shows_things_on_their_way_and_the_game_never_notices()
    {
        using var game = new GameHost();
        Walker walker = null!;
        SceneObject rider = null!, view = null!;
        Witness witness = null!;
        game.Do(() =>
        {
            walker = Objects.Create<Walker>("Mount");
            rider = new SceneObject("Rider");
            view = Objects.Create<Camera>().Object;
            rider.SetParent(walker.Object, keepWorldPlace: false);
            rider.LocalPosition = new(0, 0, 1);
            Pictures.Painter = witness = new(() => [walker.Object.Position.X, rider.Position, walker.Object.Angles.Y]);
            Inbetweens.Wanted = 0.25f; // steps are remembered from now on
        });
        game.Frames(2);
        // Two steps lead to 0.1 and then 0.2, so a quarter of the way between them is 0.1 + 0.25 *
        // 0.1 = 0.125. The turn goes from 10 to 20 degrees and is seen at 12.5.
        Assert.Equal(0.125f, (float)witness.Seen[0]!, 4);
        Assert.Equal(12.5f, (float)witness.Seen[2]!, 2);
        var onItsWay = (Vector3)witness.Seen[1]!;
        // The rider sits one unit ahead in the mount's own space, so his X is the mount's X plus
        // the sine of its turn.
        Assert.Equal(0.125f + MathF.Sin(12.5f * MathF.PI / 180), onItsWay.X, 3);
        game.Do(() =>
        {
            Assert.Equal(0.2f, walker.Object.Position.X, 4);
            Assert.Equal(20, walker.Object.Angles.Y, 2);
            Assert.Equal(0.2f + MathF.Sin(20 * MathF.PI / 180), rider.Position.X, 3);
            walker.jump = 5;
        });

        game.Frames(1);
        Assert.Equal(5.3f, (float)witness.Seen[0]!, 4); // nobody sees him between here and there

        // The leap of the camera counts as a cut for the walker too: he is shown at 5.4, where a
        // quarter of the way from 5.3 would be 5.325.
        game.Do(() => view.Position = new(50, 0, 0));
        game.Frames(1);
        Assert.Equal(5.4f, (float)witness.Seen[0]!, 4); // after a cut, all is where it is

        game.Do(() => Inbetweens.Wanted = 1);
        game.Frames(1);
        Assert.Equal(5.5f, (float)witness.Seen[0]!, 4);
    }

    /// <summary>Blows stronger with each step, until it is over.</summary>
    sealed class Gust : Component
    {
        public static readonly int Strength = ShaderName.Id("_Gust");

        float strength;

        protected override void Tick() => ShaderGlobals.SetEven(Strength, new(++strength, 0, 0, 0));
    }

    [Fact]
    public void Wind_changes_between_two_steps_too()
    {
        using var game = new GameHost();
        Gust gust = null!;
        Witness witness = null!;
        game.Do(() =>
        {
            gust = Objects.Create<Gust>();
            Objects.Create<Camera>();
            Pictures.Painter = witness = new(static () => [ShaderGlobals.Values.Float(Gust.Strength)]);
            Inbetweens.Wanted = 0.25f;
        });
        // The strength counts the steps, so the picture lies a quarter of the way from 2 to 3,
        // while asking outside of it gives the full 3.
        game.Frames(3);
        Assert.Equal(2.25f, witness.Seen[0]);
        Assert.Equal(3, game.Do(static () => ShaderGlobals.Values.Float(Gust.Strength)));

        // Once nobody writes the value any more, it has to come to rest at 3 and not stay between
        // 2 and 3 in later pictures.
        game.Do(() => gust.Enabled = false);
        game.Frames(2);
        Assert.Equal(3f, witness.Seen[0]);
    }

    /// <summary>
    /// Mounting changes the rider's local place from 1 to 0, while his place in the world stays 1.
    /// Blending the local places would show him at 1 + 0.5 = 1.5. The six frames cover pictures
    /// before and after the mounting, and the last check proves that it did happen.
    /// </summary>
    [Fact]
    public void Who_gets_on_is_shown_in_the_saddle_at_once()
    {
        using var game = new GameHost();
        SceneObject rider = null!;
        Witness witness = null!;
        game.Do(() =>
        {
            var mount = Objects.Create<Camera>().Object;
            rider = new("Rider") { Position = new(1, 0, 0) };
            mount.Position = new(1, 0, 0);
            Pictures.Painter = witness = new(() => [rider.Position]);
            Inbetweens.Wanted = 0.5f;
            mount.Get<Camera>()!.After(Wait.Seconds(0.05f), () => rider.SetParent(mount));
        });
        for (int i = 0; i < 6; i++)
        {
            game.Frames(1);
            Assert.Equal(new Vector3(1, 0, 0), witness.Seen[0]);
        }
        Assert.NotNull(rider.Parent);
    }

    /// <summary>
    /// Neither a new object nor one just switched on has an earlier place worth showing. Blended
    /// from the origin and a scale of 1, they would be seen at 0.5 and with a scale of 0.55.
    /// </summary>
    [Fact]
    public void What_appears_is_where_it_belongs_from_its_first_picture_on()
    {
        using var game = new GameHost();
        Witness witness = null!;
        SceneObject kept = null!;
        game.Do(() =>
        {
            Objects.Create<Camera>();
            kept = new("Kept") { ActiveSelf = false };
            Inbetweens.Wanted = 0.5f;
        });
        game.Frames(2);
        game.Do(() =>
        {
            var made = new SceneObject("Made") { Position = new(1, 0, 0), LocalScale = new(0.1f) };
            kept.ActiveSelf = true;
            kept.Position = new(1, 0, 0);
            Pictures.Painter = witness = new(() => [made.Position.X, made.LocalScale.X, kept.Position.X]);
        });
        game.Frames(1);
        Assert.Equal([1f, 0.1f, 1f], witness.Seen);
    }

    /// <summary>Moves its object while a picture is taken.</summary>
    sealed class Mover : Component, ICameraListener
    {
        /// <summary>
        /// This is called within the picture, so whatever is put back after the picture must not
        /// undo this move.
        /// </summary>
        void ICameraListener.OnPreCull() => Object.Position = new(7, 0, 0);
    }

    [Fact]
    public void Who_is_moved_during_a_picture_stays_there_with_all_he_carries()
    {
        using var game = new GameHost();
        SceneObject mount = null!, rider = null!;
        game.Do(() =>
        {
            (mount, rider) = (Objects.Create<Walker>().Object, new SceneObject("Rider"));
            mount.Add<Camera>();
            rider.SetParent(mount, keepWorldPlace: false);
            Pictures.Painter = new Witness(() => [rider.Position]);
            Inbetweens.Wanted = 0.5f;
        });
        game.Frames(3);
        game.Do(() => mount.Add<Mover>());
        game.Frames(1);
        // Four steps alone would have brought the mount to 0.4. It stays at 7 instead, and so does
        // the rider, whose local place is zero.
        game.Do(() => Assert.Equal((new Vector3(7, 0, 0), new Vector3(7, 0, 0)), (mount.Position, rider.Position)));
    }

    [Fact]
    public void Who_gets_off_is_shown_on_the_way_from_the_old_place_to_the_new_one()
    {
        using var game = new GameHost();
        Witness witness = null!;
        SceneObject rider = null!;
        game.Do(() =>
        {
            var mount = Objects.Create<Walker>().Object;
            Objects.Create<Camera>();
            rider = new("Rider");
            rider.SetParent(mount, keepWorldPlace: false);
            rider.LocalPosition = new(0, 1, 0);
            Pictures.Painter = witness = new(() => [rider.Position]);
            Inbetweens.Wanted = 0.5f;
        });
        game.Frames(3);
        Assert.Equal(0.25f, ((Vector3)witness.Seen[0]!).X, 3);
        game.Do(() =>
        {
            rider.SetParent(null);
            rider.Position = new(0.3f, 0, 1);
        });
        game.Frames(1);
        // His old place travels on with the mount: halfway it is (0.35, 1, 0), and halfway from
        // there to (0.3, 0, 1) is (0.325, 0.5, 0.5).
        var seen = (Vector3)witness.Seen[0]!; // the saddle is on its way from 0.3 to 0.4
        Assert.Equal((0.325f, 0.5f, 0.5f), (MathF.Round(seen.X, 3), MathF.Round(seen.Y, 3), MathF.Round(seen.Z, 3)));
        game.Do(() => Assert.Equal(new Vector3(0.3f, 0, 1), rider.Position));
    }

    [Fact]
    public void What_is_put_elsewhere_nearby_is_not_seen_on_the_way()
    {
        using var game = new GameHost();
        Witness witness = null!;
        SceneObject thing = null!;
        game.Do(() =>
        {
            Objects.Create<Camera>();
            thing = new("Thing");
            Pictures.Painter = witness = new(() => [thing.Position.X]);
            Inbetweens.Wanted = 0.5f;
        });
        game.Frames(2);
        // A move of 1 is short enough to be blended, so the first is seen at 0.5. The second is
        // marked with `Jump` and seen at its end, 2, where blending would give 1.5.
        foreach (var (jumps, seen) in ((bool, float)[])[(false, 0.5f), (true, 2)])
        {
            game.Do(() =>
            {
                thing.Position += Vector3.UnitX;
                if (jumps) Inbetweens.Jump(thing);
            });
            game.Frames(1);
            Assert.Equal(seen, witness.Seen[0]);
        }
    }

    /// <summary>Such as an animal that has just hatched, and roars.</summary>
    [Fact]
    public void Whose_animation_begins_anew_is_shown_on_the_way_from_how_he_was()
    {
        using var game = new GameHost();
        Animator animator = null!;
        Witness witness = null!;
        game.Do(() =>
        {
            Objects.Create<Camera>();
            animator = Objects.Create<Animator>();
            animator.model = ModelFile.Load("dinosaurs/TriceratopsA");
            animator.controller = Assets.Load<AnimatorController>("animation/Dinosaur");
            animator.SetBool("Dead", true);
            var skin = animator.model!.Meshes.First(mesh => mesh.Skin is not null).Skin!;
            var joints = new Matrix4x4[skin.Joints.Length];
            Pictures.Painter = witness = new(() =>
            {
                animator.Pose!.WriteSkin(skin, joints);
                return [joints[0].Translation.Y];
            });
            // So small a share shows almost purely the step before. The first picture after the
            // restart must therefore still have the lying pose, and the second must have left it.
            Inbetweens.Wanted = 0.0001f;
        });
        game.Run(3);
        float lying = (float)witness.Seen[0]!;
        game.Do(() =>
        {
            animator.SetBool("Dead", false);
            animator.Enabled = false;
            animator.Enabled = true;
        });
        game.Frames(1);
        Assert.Equal(lying, (float)witness.Seen[0]!, 0.01f);
        game.Frames(1);
        Assert.NotEqual(lying, (float)witness.Seen[0]!, 0.1f);
    }

    /// <summary>On a screen that is only sometimes out of step, the game may have run for long before the first such picture.</summary>
    [Fact]
    public void A_picture_before_the_first_remembered_step_shows_all_where_it_is()
    {
        using var game = new GameHost();
        Witness witness = null!;
        game.Do(() =>
        {
            Objects.Create<Camera>();
            var animator = Objects.Create<Animator>();
            animator.model = Beast.Model;
            var body = animator.Object.Add<SkinnedRenderer>();
            body.mesh = new() { Positions = [Vector3.Zero, Vector3.One] };
            Pictures.Painter = witness = new(() => [body.Bounds.Size.X > 0]);
        });
        game.Frames(2);
        // `Draw` is not public and is called by reflection, because a frame of the host would run
        // a step first. The empty type list picks the overload without parameters.
        var draw = typeof(Pictures).GetMethod("Draw", BindingFlags.NonPublic | BindingFlags.Static, [])!;
        // `Seen` is emptied together with the change of `Wanted`, so that a result of the two
        // earlier frames cannot satisfy the check.
        game.Do(() =>
        {
            (Inbetweens.Wanted, witness.Seen) = (0.5f, []);
            draw.Invoke(null, null);
        });
        Assert.Equal([true], witness.Seen);
    }
}
