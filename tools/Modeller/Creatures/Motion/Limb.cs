namespace Modeller.Creatures;

/// <summary>
/// A leg or arm of two bones that reaches for a point. With a foot, its ball is the point and the ankle stands above it;
/// without one, the end of the second bone is.
/// </summary>
sealed class Limb
{
    readonly Skeleton skeleton;

    /// <summary>Its place in walking order: hind left, hind right, fore left, fore right.</summary>
    public int Number { get; }
    public int Hip { get; }
    public int Knee { get; }
    public int Ankle { get; }
    public int End { get; }
    public bool IsLeft { get; }
    public bool IsFore { get; }
    public bool HasFoot { get; }
    /// <summary>Where the end stands at rest.</summary>
    public Vector3 Rest { get; }
    /// <summary>From the ankle's end to the ball, at rest.</summary>
    public Vector3 AnkleFromEnd => skeleton[Ankle].Place - skeleton[End].Place;
    public float Upper { get; }
    public float Lower { get; }
    public float Length => Upper + Lower;
    public float ToeLength { get; }

    readonly Vector3 kneePointsTo;

    public Limb(Skeleton skeleton, IReadOnlyList<Vertex> corners, int number, string hip, bool right, bool hasFoot, bool isFore)
    {
        this.skeleton = skeleton;
        Number = number;
        Hip = skeleton[hip] + (right ? 1 : 0);
        Knee = Hip + 2;
        Ankle = Hip + 4;
        End = hasFoot ? Hip + 6 : Ankle;
        IsLeft = !right;
        IsFore = isFore;
        HasFoot = hasFoot;
        Vector3 from = skeleton[Hip].Place, middle = skeleton[Knee].Place, to = skeleton[Ankle].Place;
        Rest = skeleton[End].Place;
        Upper = Vector3.Distance(from, middle);
        Lower = Vector3.Distance(middle, to);
        ToeLength = hasFoot ? corners.Where(corner => corner.Weights.A == End).Select(corner => corner.Position.Z - Rest.Z).DefaultIfEmpty(.1f).Max() : 1;

        var along = (to - from).Normalised();
        var knee = middle - from - along * Vector3.Dot(middle - from, along);
        kneePointsTo = knee.Length() < .02f ? new(0, 0, isFore ? -1 : 1) : knee.Normalised();
    }

    /// <summary>From the hip to where the ankle must be so that the end stands at a place.</summary>
    public Vector3 WayTo(Pose pose, Vector3 end, Quaternion foot) => (HasFoot ? end + Vector3.Transform(AnkleFromEnd, foot) : end) - pose.Places[Hip];

    public bool CanReach(Pose pose, Vector3 end, Quaternion foot) => WayTo(pose, end, foot).Length() <= Length * .998f;

    /// <summary>Bends the bones toward a point, by a weight against the pose as it is. Tells how much was missing.</summary>
    public float Reach(Pose pose, Vector3 end, Quaternion foot, float toes, float weight, Vector3 kneeHint = default, bool flatEnd = false)
    {
        var way = WayTo(pose, end, foot);
        float distance = Math.Clamp(way.Length(), MathF.Abs(Upper - Lower) * 1.05f + .02f * Upper, Length * .998f), missing = way.Length() - distance;
        way = way.Normalised();

        var trunk = pose.Rotations[skeleton[Hip].Parent];
        var bend = Vector3.Transform(kneePointsTo, trunk) + kneeHint;
        bend = (bend - way * Vector3.Dot(bend, way)).Normalised();
        float along = (Upper * Upper - Lower * Lower + distance * distance) / (2 * distance);
        Vector3 ankle = pose.Places[Hip] + way * distance, knee = pose.Places[Hip] + way * along + bend * MathF.Sqrt(MathF.Max(0, Upper * Upper - along * along));

        var upper = Rotation.Between(Vector3.Transform(skeleton.FromParent(Knee), trunk), knee - pose.Places[Hip]) * trunk;
        var lower = Rotation.Between(Vector3.Transform(skeleton.FromParent(Ankle), upper), ankle - knee) * upper;
        Set(pose, Hip, upper, weight);
        Set(pose, Knee, lower, weight);
        if (HasFoot)
        {
            Set(pose, Ankle, Rotation.Between(Vector3.Transform(-AnkleFromEnd, foot), end - ankle) * foot, weight);
            Set(pose, End, Rotation.Level(foot) * Rotation.Pitch(toes), weight);
        }
        else if (flatEnd) Set(pose, Ankle, foot, weight);
        return missing;
    }

    static void Set(Pose pose, int joint, Quaternion rotation, float weight)
    {
        var before = pose.Turns[joint];
        pose.Rotate(joint, rotation);
        pose.Turns[joint] = Quaternion.Slerp(before, pose.Turns[joint], weight);
        pose.UpdateOne(joint);
    }
}
