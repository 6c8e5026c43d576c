using System.Numerics;
/// <summary>The points of an animal where the game puts riders, food, cameras and effects.</summary>
static class Attachments
{
    public static IEnumerable<(string Name, int Joint, Vector3 At)> Of(Creature animal)
    {
        bool Has(string joint) => animal.Joints.Any(j => j.Name == joint || j.Name == joint + ".L");
        int Joint(params string[] names) => animal.J(names.First(Has));
        Vector3 Place(int joint) => animal.Joints[joint].Pos;

        int skull = animal.J("skull"), trunk = Joint("belly", "waist");
        var skullCorners = animal.Out.Where(v => v.W.A == skull).Select(v => v.P).ToList();
        var muzzle = skullCorners.MaxBy(p => p.Z) * new Vector3(0, 1, 1);
        yield return ("Head", skull, Place(skull));
        yield return ("Mouth", skull, muzzle);
        yield return ("Center", trunk, Place(trunk));
        foreach (var (side, left) in new[] { (0, "Left"), (1, "Right") })
        {
            if (Has("ball")) yield return (left + "Foot", animal.J("ball") + side, Place(animal.J("ball") + side) * new Vector3(1, 0, 1));
            int hand = Joint("palm", "hand", "wrist", "chest");
            yield return (left + "Hand", hand + (hand == animal.J("chest") ? 0 : side), Place(hand + (hand == animal.J("chest") ? 0 : side)));
        }
        if (animal.Opt.GetValueOrDefault("kind") == "human")
        {
            yield return ("ItemRHand", animal.J("hand") + 1, Place(animal.J("hand") + 1) - new Vector3(0, .08f, 0));
            yield return ("ItemLHand", animal.J("hand"), Place(animal.J("hand")) - new Vector3(0, .08f, 0));
            yield break;
        }

        float hip = animal.Joints[0].Pos.Y, front = muzzle.Z, top = animal.Out.Where(v => MathF.Abs(v.P.Z - Place(trunk).Z) < .3f && MathF.Abs(v.P.X) < .3f).Select(v => v.P.Y).DefaultIfEmpty(hip).Max();
        var saddle = new Vector3(0, top + .1f, Place(trunk).Z);
        var tail = animal.Joints.FindLastIndex(j => j.Name.StartsWith("tail"));
        yield return ("headJoint", skull, Place(skull));
        yield return ("TailBase", animal.J("tail1"), Place(animal.J("tail1")));
        yield return ("TailTip", tail, Place(tail));
        yield return ("Saddle", trunk, saddle);
        yield return ("saddleNode", trunk, saddle);
        yield return ("saddleNodeNPC", trunk, saddle);
        yield return ("leftHandPoint", trunk, saddle + new Vector3(.08f, .3f, .5f));
        yield return ("rightHandPoint", trunk, saddle + new Vector3(-.08f, .3f, .5f));
        yield return ("leftFootPoint", trunk, saddle + new Vector3(.7f, -.6f, .3f));
        yield return ("rightFootPoint", trunk, saddle + new Vector3(-.7f, -.6f, .3f));
        yield return ("foodNode", 0, new Vector3(0, 0, front + .2f));
        yield return ("frontCameraNode", 0, new Vector3(0, hip, front + hip * 2));
        yield return ("cameraNode", 0, new Vector3(0, hip * 1.5f, -hip * 4));
        yield return ("contextWheelNode", 0, new Vector3(0, top + 1, Place(trunk).Z));
        yield return ("mountingNode", 0, new Vector3(1.2f + hip * .4f, 0, Place(trunk).Z));
    }
}
