/*
 * Works out the named points of a creature from its skeleton, body and saddle. Of yields those
 * that all creatures share, then adds the ones for a human or for an animal. The places are
 * reckoned in units of the description, and the local function At, also handed to both helpers,
 * turns them into metres at the very end. As the points are yielded one by one, an error such as a
 * missing saddle shows only while the result is being read.
 */
namespace Modeller.Creatures;

/// <summary>A point of a creature where the game puts riders, food, cameras and effects.</summary>
readonly record struct Attachment(string Name, int Joint, Vector3 Place)
{
    public static IEnumerable<Attachment> Of(Anatomy anatomy)
    {
        var skeleton = anatomy.Skeleton;
        // Without a place the point sits on the joint itself.
        Attachment At(string name, int joint, Vector3? place = null) => new(name, joint, (place ?? skeleton[joint].Place) * anatomy.Scale);
        // Takes the first of the names that this skeleton has, so the preferred joint stands in
        // front. If it has none of them, this throws.
        int First(params string[] names) => skeleton[names.First(skeleton.Has)];

        int skull = skeleton["skull"], trunk = First("belly", "waist");
        var muzzle = Muzzle(anatomy);
        yield return At("Head", skull);
        yield return At("Mouth", skull, muzzle);
        yield return At("Center", trunk);
        foreach (var (side, name) in new[] { (0, "Left"), (1, "Right") })
        {
            // The two joints of a pair lie next to each other, left first, so adding the side
            // gives the index of the right one.
            int foot = First("ball", "ankle") + side, hand = First("palm", "hand", "wrist") + side;
            // The point is put on the ground at height 0, but still moves with the foot joint.
            yield return At(name + "Foot", foot, skeleton[foot].Place with { Y = 0 });
            yield return At(name + "Hand", hand);
            yield return At(name + "Shoulder", skeleton["shoulder"] + side);
            yield return At(name + "Flank", trunk, skeleton[trunk].Place + new Vector3((side == 0 ? 1 : -1) * skeleton[trunk].Radius, 0, 0));
        }
        foreach (var point in anatomy.IsHuman ? OfHuman(skeleton, At) : OfAnimal(anatomy, At, muzzle)) yield return point;
    }

    static IEnumerable<Attachment> OfHuman(Skeleton skeleton, Func<string, int, Vector3?, Attachment> at)
    {
        int hand = skeleton["hand"];
        yield return at("ItemLHand", hand, skeleton[hand].Place + new Vector3(.03f, -.07f, .03f));
        yield return at("ItemRHand", hand + 1, skeleton[hand + 1].Place + new Vector3(-.03f, -.07f, .03f));
    }

    static IEnumerable<Attachment> OfAnimal(Anatomy anatomy, Func<string, int, Vector3?, Attachment> at, Vector3 muzzle)
    {
        var skeleton = anatomy.Skeleton;
        int tail = skeleton.Chain("tail")[^1];
        yield return at("headJoint", skeleton["skull"], null);
        yield return at("TailBase", skeleton["tail1"], null);
        yield return at("TailTip", tail, null);

        // At multiplies by the scale, so a length in metres has to be divided by it first: at
        // scale 2, .3 * unit is .15 and comes out as .3 metres. Lengths made from height have no
        // unit, as they are to grow with the body.
        float unit = 1 / anatomy.Scale, height = anatomy.Body.Top(0, skeleton[skeleton["belly"]].Place.Z);
        yield return at("foodNode", 0, new(0, 0, muzzle.Z + .3f * unit));
        yield return at("frontCameraNode", 0, new(0, height * .8f, muzzle.Z + height + 2 * unit));
        yield return at("cameraNode", 0, new(0, height + 1.5f * unit, -height * 2 - 3 * unit));
        yield return at("contextWheelNode", 0, new(0, height + .8f * unit, skeleton[skeleton["chest"]].Place.Z));

        var saddle = anatomy.Saddle ?? throw new InvalidDataException($"{anatomy.Name} has no saddle");
        // The game lifts a rider by this much above the node.
        var seat = saddle.Hip - new Vector3(0, .2f * unit, 0);
        // The saddle describes the left hand and foot; turning the sign of X gives the right ones.
        var right = new Vector3(-1, 1, 1);
        foreach (string name in (string[])["saddleNode", "saddleNodeNPC", "Saddle"]) yield return at(name, saddle.Joint, seat);
        yield return at("leftHandPoint", saddle.Joint, saddle.Hand);
        yield return at("rightHandPoint", saddle.Joint, saddle.Hand * right);
        yield return at("leftFootPoint", saddle.Joint, saddle.Foot);
        yield return at("rightFootPoint", saddle.Joint, saddle.Foot * right);
        // The rider mounts from the left, 1.1 metres out from the flank, level with the seat along
        // the body and on the ground.
        yield return at("mountingNode", 0, new(anatomy.Body.Flank(skeleton.Root.Place.Y, seat.Z) + 1.1f * unit, 0, seat.Z));
    }

    /// <summary>
    /// Searches the middle plane from far in front back towards the skull, and at each step from
    /// top to bottom. The first place inside the body, where the distance is negative, is thus the
    /// foremost one, to within .01. If nothing is hit, the skull joint serves as the muzzle.
    /// </summary>
    static Vector3 Muzzle(Anatomy anatomy)
    {
        var skull = anatomy.Skeleton[anatomy.Skeleton["skull"]].Place;
        for (float z = skull.Z + 5 * anatomy.Skeleton.Root.Place.Y; z > skull.Z; z -= .01f)
            for (float y = skull.Y + .3f; y > skull.Y - 1; y -= .05f)
                if (anatomy.Body.Distance(new(0, y, z)) < 0) return new(0, y, z);
        return skull;
    }
}
