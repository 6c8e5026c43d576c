namespace PexloGames.Tests;

/// <summary>What game code and templates expect of every dinosaur's file.</summary>
public class DinosaurTests
{
    static readonly string[] clips =
    [
        "Idle", "Idle 2", "Combat Idle", "Walk", "Run", "Sneak", "Turn Left", "Turn Right", "Eating", "Drinking", "Roar", "Injured", "Stunned",
        "Lie Down", "Sleep", "Dead", "JumpMain",
    ];
    static readonly string[] points =
    [
        "headJoint", "foodNode", "saddleNode", "saddleNodeNPC", "mountingNode", "cameraNode", "frontCameraNode", "contextWheelNode",
        "leftHandPoint", "rightHandPoint", "leftFootPoint", "rightFootPoint",
        "Head", "Mouth", "LeftShoulder", "RightShoulder", "Center", "LeftHand", "RightHand", "LeftFlank", "RightFlank", "TailBase", "TailTip", "Saddle",
            "LeftFoot", "RightFoot",
    ];

    /// <summary>File, the name in its clips, and how many feet walk.</summary>
    public static TheoryData<string, string, int> All => new()
    {
        { "AnkylosaurusA", "Ankylosaurus", 4 }, { "AnkylosaurusB", "Ankylosaurus", 4 }, { "BrontosaurusA", "Brontosaurus", 4 },
            { "BrontosaurusB", "Brontosaurus", 4 },
        { "StegosaurusA", "Stegosaurus", 4 }, { "StegosaurusB", "Stegosaurus", 4 }, { "TriceratopsA", "Triceratops", 4 }, { "TriceratopsB", "Triceratops", 4 },
        { "VelociraptorA", "Velociraptor", 2 }, { "VelociraptorB", "Velociraptor", 2 }, { "DominusRaptor", "Velociraptor", 2 },
        { "Trex", "Tyrannosaurus", 2 }, { "DominusTrex", "Tyrannosaurus", 2 }, { "Spinosaurus", "Spinosaurus", 2 }, { "Mosasaurus", "Mosasaurus", 4 },
        { "PteranodonA", "Pteranodon", 4 }, { "PterandonB", "Pteranodon", 4 }, { "DominusPteranodon", "Pteranodon", 4 },
    };

    [Theory, MemberData(nameof(All))]
    public void A_dinosaur_has_every_clip_point_and_age(string name, string species, int feet)
    {
        var model = new ModelFile("dinosaurs/" + name);
        string[] flying = species == "Pteranodon" ? ["Take Off", "Fly", "Glide", "Climb", "Descend", "Land"] : [];

        Assert.Empty(clips.Concat(flying).Append(species + " being hit").Except(model.Clips));
        Assert.Empty(points.Except(model.Nodes));
        Assert.Equal(["Saddle", "Saddle low"], model.Meshes.Where(mesh => mesh.StartsWith("Saddle")));
        foreach (int age in (int[])[1, 2, 3])
        {
            Assert.InRange(model.Triangles($"Evolution{age}"), 1500, 3500);
            Assert.InRange(model.Triangles($"Evolution{age} low"), 300, 800);
        }

        // The game sorts the clips with "Attack" in their names: the bite comes first, then the tail.
        Assert.Equal([species + " Attack 1", species + " Attack 2"], model.Clips.Where(clip => clip.Contains("Attack")).Order(StringComparer.Ordinal));
        foreach (string attack in model.Clips.Where(clip => clip.Contains("Attack")))
            Assert.InRange(Assert.Single(model.Calls(attack, "ReachedCastingFrame")).Time, .3f, .62f);

        float begins = Assert.Single(model.Calls("Roar", "ReachedRoarStartFrame")).Time,
            ends = Assert.Single(model.Calls("Roar", "ReachedRoarFinishFrame")).Time;
        Assert.True(begins < ends);

        Assert.Equal(Enumerable.Range(0, feet).Cast<int?>(), model.Calls("Walk", "SpawnWalkParticles").Select(call => call.Value).Order());
        Assert.Equal(Enumerable.Range(0, feet).Cast<int?>(), model.Calls("Run", "SpawnFeetParticles").Select(call => call.Value).Order());
        Assert.Equal(species == "Mosasaurus" ? 2 : feet, model.Crossings("Walk", "footsteps")); // it heaves itself forward on two at a time
        if (flying.Length == 0) return;

        Assert.Single(model.Calls("Fly", "SpawnFlyingParticle"));
        Assert.Equal(2, model.Crossings("Fly", "Wing Flap"));
        Assert.Equal((0, 1), (model.CurveAt("Take Off", "LiftOff", 0), model.CurveAt("Take Off", "LiftOff", 3)));
        Assert.True(model.Place("tip.L", "Descend", 0).Z < model.Place("tip.L", "Glide", 0).Z, "It dives with its wings drawn back");
    }

    [Theory, MemberData(nameof(Names))]
    public void Its_rider_sits_upright_with_a_leg_on_each_side(string name)
    {
        var model = new ModelFile("dinosaurs/" + name);
        foreach (string clip in (string[])["Idle", "Walk"])
        {
            var hip = model.Place("saddleNode", clip, 0) + new Vector3(0, .2f, 0);
            Vector3 foot = model.Place("leftFootPoint", clip, 0) - hip, hand = model.Place("leftHandPoint", clip, 0) - hip;
            Assert.True(foot.Y < -.5f && MathF.Abs(foot.X) < .6f, $"The foot is at {foot}, seen from the hip");
            Assert.True(MathF.Abs(hand.Y - .15f) < .17f, $"The hand is at {hand}, seen from the hip: the saddle is not level");
        }
    }

    public static TheoryData<string> Names => [.. All.Select(dinosaur => dinosaur.Data.Item1)];

    [Theory, MemberData(nameof(Names))]
    public void A_standing_foot_stays_where_it_is(string name)
    {
        var model = new ModelFile("dinosaurs/" + name);
        float size = model.Place("Center", "Idle", 0).Y;
        foreach (string clip in (string[])["Walk", "Run", "Sneak"])
            foreach (var (touches, foot) in model.Calls(clip, clip == "Run" ? "SpawnFeetParticles" : "SpawnWalkParticles"))
            {
                string node = foot switch { 0 => "LeftFoot", 1 => "RightFoot", 2 => "LeftHand", _ => "RightHand" };
                var places = Enumerable.Range(1, 6).Select(step => touches + step * .045f).Select(time =>
                    model.Place(node, clip, time % 1) + new Vector3(0, 0, model.Number(clip, "metres") * time)).ToList();
                float slides = places.Max(place => new Vector2(place.X - places[0].X, place.Z - places[0].Z).Length());
                Assert.True(slides < .03f * size, $"Foot {foot} slides {slides:0.00} m in {clip}");
            }
    }
}
