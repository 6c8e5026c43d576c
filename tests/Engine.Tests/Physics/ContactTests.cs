/*
 * Checks which objects are told of triggers and touches, when, and how often. Doorkeeper writes
 * each callback into a list, and TakeNotes turns the list into one line and empties it, so each
 * assertion covers just the frames since the last call. The tests change the scene inside game.Do
 * and then run frames, in which the contacts are found and told.
 */
namespace PexloGames.Tests;

/// <summary>Writes down whom its object meets.</summary>
public sealed class Doorkeeper : Component
{
    readonly List<string> heard = [];

    /// <summary>What it heard since the last call; a stay of many steps is told once with their number.</summary>
    public string TakeNotes()
    {
        // Groups keep the order in which their first notes came, so "enter" stays before "stay".
        // ToArray is needed because the query is lazy and would otherwise read the list after it
        // was cleared.
        var notes = heard.GroupBy(note => note).Select(group => group.Count() == 1 ? group.Key : $"{group.Key} x{group.Count()}").ToArray();
        heard.Clear();
        return string.Join(", ", notes);
    }

    protected override void OnTriggerEnter(Collider other) => heard.Add("enter " + other.Object.Name);
    protected override void OnTriggerStay(Collider other) => heard.Add("stay " + other.Object.Name);
    protected override void OnTriggerExit(Collider other) => heard.Add("exit " + other.Object.Name);
    protected override void OnCollisionEnter(Contact contact) => heard.Add("touch " + contact.Object.Name);
    protected override void OnCollisionExit(Contact contact) => heard.Add("part " + contact.Object.Name);
}

public class ContactTests
{
    /// <summary>
    /// A trigger cube reaching 2 units from its middle to each side, with the Doorkeeper on the
    /// same object.
    /// </summary>
    static Doorkeeper Area(Vector3 middle, string name = "Area")
    {
        var box = Build.Box(middle, new(4), name: name);
        box.isTrigger = true;
        return box.Object.Add<Doorkeeper>();
    }

    [Fact]
    public void A_trigger_hears_who_comes_stays_and_leaves_however_they_move()
    {
        using var game = new GameHost();
        var (keeper, character, carried, plain) = game.Do(() =>
        {
            Build.Ground((_, _) => 0);
            var character = Build.Walker(new(10, 0.02f, 10));
            character.Object.Name = "Character";
            var carried = new SceneObject("Horse") { Position = new(20, 0, 10) };
            var saddle = Build.At(new(20, 0, 10), "Saddle").Add<SphereCollider>();
            saddle.Object.SetParent(carried);
            var plain = Build.At(new(30, 0, 10), "Parcel").Add<SphereCollider>().Object;
            var keeper = Area(new(50, 0, 50));
            keeper.Enabled = false; // it hears nevertheless
            return (keeper, character, carried, plain);
        });
        game.Frames(1);
        // The ground runs through the area from the start, yet it is not told.
        Assert.Equal("", keeper.TakeNotes());

        // Three ways to move a collider: a character, a child carried by its parent, and a plain
        // object. For the horse the name heard is that of the saddle, which has the collider.
        foreach (var (who, name) in new[] { (character.Object, "Character"), (carried, "Saddle"), (plain, "Parcel") })
        {
            game.Do(() => who.Position = new(50, 0.02f, 50));
            game.Frames(1);
            // The first frame tells only the entry; each later one adds a stay, hence exactly 10
            // after ten frames.
            Assert.Equal($"enter {name}", keeper.TakeNotes());
            game.Frames(10);
            Assert.Equal($"stay {name} x10", keeper.TakeNotes());
            game.Do(() => who.Position = new(80, 0.02f, 20));
            game.Frames(10);
            Assert.Equal($"exit {name}", keeper.TakeNotes());
        }

        game.Do(() => character.Object.Position = new(46, 0.02f, 50));
        for (int i = 0; i < 120; i++)
        {
            game.Do(() => character.Move(new(0.1f, 0, 0)));
            game.Frames(1);
        }
        // With radius 0.5 it overlaps from x = 47.5 to 52.5, about 50 frames at 0.1 each. The
        // first is the entry, which leaves 40 to 49 stays.
        Assert.Matches("^enter Character, stay Character x4., exit Character$", keeper.TakeNotes());
    }

    [Fact]
    public void Who_is_switched_off_or_destroyed_inside_leaves_without_a_word()
    {
        using var game = new GameHost();
        var (keeper, visitor) = game.Do(() => (Area(default), Build.At(new(9, 0, 0), "Visitor").Add<SphereCollider>()));
        game.Frames(1);
        (string What, Action Do, string Heard)[] cases =
        [
            ("walk in", () => visitor.Object.Position = default, "enter Visitor, stay Visitor"),
            ("switch the visitor off", () => visitor.Object.ActiveSelf = false, ""),
            ("and on", () => visitor.Object.ActiveSelf = true, "enter Visitor, stay Visitor"),
            ("switch the trigger off", () => keeper.Object.Get<BoxCollider>()!.Enabled = false, ""),
            ("and on", () => keeper.Object.Get<BoxCollider>()!.Enabled = true, "enter Visitor, stay Visitor"),
            ("off and on again at once", () => visitor.Enabled = !(visitor.Enabled = false), "enter Visitor, stay Visitor"),
            ("make the trigger small", () => keeper.Object.Get<BoxCollider>()!.centre = new(9, 0, 0), "exit Visitor"),
            ("and large", () => keeper.Object.Get<BoxCollider>()!.centre = default, "enter Visitor, stay Visitor"),
            ("destroy the visitor", () => Objects.Destroy(visitor.Object), ""),
        ];
        // The cases build on one another, so their order matters. Switching off or destroying
        // drops the contact without an exit, and switching on begins it anew, even when both
        // happen before the next frame. Moving the trigger's centre away does give an exit. Two
        // frames make one entry and one stay.
        foreach (var (what, act, heard) in cases)
        {
            game.Do(act);
            game.Frames(2);
            Assert.Equal($"{what}: {heard}", $"{what}: {keeper.TakeNotes()}");
        }
    }

    [Fact]
    public void Both_sides_hear_and_so_does_the_body_above()
    {
        using var game = new GameHost();
        var (camera, tree) = game.Do(() =>
        {
            var camera = new SceneObject("Camera") { Position = new(0, 20, 0) };
            camera.Add<RigidBody>();
            var box = Build.Box(new(0, 20, 0), new(1, 1, 10), name: "View");
            box.isTrigger = true;
            box.Object.SetParent(camera);
            // The camera has a body but no collider of its own; it hears through the trigger of
            // its child.
            return (camera.Add<Doorkeeper>(), Build.Box(default, new(1), name: "Tree").Object.Add<Doorkeeper>());
        });
        game.Frames(2);
        Assert.Equal("", camera.TakeNotes() + tree.TakeNotes());

        game.Do(() => camera.Object.Position = default);
        game.Frames(2);
        Assert.Equal("enter Tree, stay Tree", camera.TakeNotes());
        // The tree is told the object of the collider, View, and not the body above it.
        Assert.Equal("enter View, stay View", tree.TakeNotes());
    }

    /// <summary>Vanishes as soon as something is in it.</summary>
    sealed class Bubble : Component
    {
        /// <summary>
        /// Destroys its object in the middle of the callback, while the body above has still to be
        /// told of the same contact.
        /// </summary>
        protected override void OnTriggerEnter(Collider other) => Objects.Destroy(Object);
    }

    [Fact]
    public void What_bursts_at_a_touch_still_tells_the_body_above()
    {
        using var game = new GameHost();
        var diver = game.Do(() =>
        {
            var diver = new SceneObject("Diver");
            diver.Add<RigidBody>();
            var bubble = Build.Box(default, new(1), name: "Bubble");
            bubble.isTrigger = true;
            bubble.Object.Add<Bubble>();
            bubble.Object.SetParent(diver);
            Build.Box(default, new(1), name: "Reef");
            return diver.Add<Doorkeeper>();
        });
        game.Frames(2);
        // The entry must arrive although the bubble is gone, and no stay or exit may follow from
        // it.
        Assert.Equal("enter Reef", diver.TakeNotes());
    }

    [Fact]
    public void Solid_things_touch()
    {
        using var game = new GameHost();
        var (wall, walker) = game.Do(() => (Build.Box(new(3, 1, 0), new(1, 4, 4)).Object.Add<Doorkeeper>(), Build.Walker(default)));
        game.Frames(1);
        // The wall's face is at x = 2.5, so the walker is stopped after about 20 of the 60 moves.
        // The touch is told once, although it goes on pushing.
        for (int i = 0; i < 60; i++)
        {
            game.Do(() => walker.Move(new(0.1f, 0, 0)));
            game.Frames(1);
        }
        Assert.Equal("touch Walker", wall.TakeNotes());
        game.Do(() => walker.Move(new(-1, 0, 0)));
        game.Frames(1);
        Assert.Equal("part Walker", wall.TakeNotes());
    }

    [Fact]
    public void Walking_about_costs_no_memory()
    {
        using var game = new GameHost();
        var walkers = game.Do(() =>
        {
            Build.Ground((x, z) => MathF.Sin(x / 9) + 2);
            Build.Box(new(20, 2, 20), new(4)).isTrigger = true;
            return Enumerable.Range(0, 20).Select(i => Build.Walker(new(10 + i * 2, 4, 20))).ToArray();
        });
        void Walk(int frames)
        {
            for (int i = 0; i < frames; i++)
            {
                // 30 frames forth and 30 back, so after 120 frames all are where they began and
                // the second run repeats the first.
                foreach (var walker in walkers) walker.Move(new(0, 0, i % 60 < 30 ? 0.05f : -0.05f));
                Physics.Ray(walkers[0].Object.Position, -Vector3.UnitY, out _);
                // Runs the frame directly, since this code is already inside game.Do.
                GameLoop.RunFrame();
            }
        }
        // The first run lets buffers grow and code be compiled; only the second is measured.
        game.Do(() => Walk(120));
        Assert.Equal(0, game.Allocates(() => Walk(120)));
    }
}
