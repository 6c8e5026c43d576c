namespace PexloGames.Tests;

/// <summary>What game code and templates expect of the files of people who change their clothes.</summary>
public class RiderTests
{
    static readonly string[] clips =
    [
        "Idle", "Idle 2", "Walk", "Run", "Sneak", "Sneak Idle", "Ride", "Ride Run", "Ride Fly", "StopDino", "Gather", "Drinking", "Eating", "Hit", "Stunned",
            "Dead", "Fly",
        "Human_Mining_Animation_Start", "Human_Mining_Animation_Loop", "Human_Mining_Animation_Exit",
    ];

    [Theory, InlineData("Man"), InlineData("Woman"), InlineData("Hunter"), InlineData("Huntress")]
    public void A_rider_has_every_clip_call_and_thing_to_wear(string name)
    {
        var model = new ModelFile("people/" + name);
        Assert.Empty(clips.Except(model.Clips));
        Assert.Empty(new[] { "Head", "Center", "LeftHand", "RightHand", "LeftFoot", "RightFoot", "ItemRHand", "ItemLHand" }.Except(model.Nodes));

        Assert.Equal(["shirt", "skin", "pants"], model.Materials("Body"));
        foreach (string worn in (string[])["Hair", "Tank", "Weapon", "Second Weapon"])
            Assert.InRange(model.Meshes.Count(mesh => mesh.StartsWith(worn + " ") && !mesh.EndsWith(" low")), 4, 9);
        Assert.Empty(new[] { "Details", "Lens", "Earpiece", "Shoulder Pad" }.Except(model.Meshes));

        // Mounting and dismounting wait for these, and nothing may follow them.
        Assert.Equal(1, Assert.Single(model.Calls("Mount", "Mounted")).Time);
        Assert.Equal(1, Assert.Single(model.Calls("Dismount", "Unmounted")).Time);
        Assert.Single(model.Calls("Whistle", "OnWhistleSound"));
        Assert.Single(model.Calls("ThrowGrenade", "ReachedThrowFrame"));
        Assert.Equal(1, model.CurveAt("Human_Mining_Animation_Loop", "IKWeight_RightArm", 2)); // as the blow falls
    }
}
