/*
 * Folds both wings of a solved pose by an amount from 0 to 1. Apply turns the wrists and shortens
 * the fingers first, then updates the pose, because Gather reads the arms' new rotations to place
 * the web joints. Rotations must be up to date on entry, and the offsets fresh from Rest, or the
 * shortening would add up.
 */
namespace Modeller.Creatures;

/// <summary>A folded wing: the long finger points back and up beside the hip, and the skin gathers along it.</summary>
static class WingFold
{
    public static void Apply(Rig rig, Pose pose, float folded)
    {
        if (folded > 0)
            foreach (int side in (ReadOnlySpan<int>)[1, -1]) FoldFinger(rig, pose, side, folded);
        pose.Update();
        foreach (int web in rig.Web) Gather(rig.Skeleton, pose, web, folded);
        pose.Update();
    }

    static void FoldFinger(Rig rig, Pose pose, int side, float folded)
    {
        int wrist = rig.Skeleton["wrist"] + (side > 0 ? 0 : 1);
        var finger = rig.Skeleton.FromParent(wrist + 2);
        // Undoes the finger's resting frame, then applies the folded one, so the finger points up
        // and back. The joints after the wrist must lie in pairs, hence the steps of 2.
        var rotation = Basis(new(.04f * side, .62f, -.8f), new(-.1f * side, -1, -.5f)) * Quaternion.Conjugate(Basis(finger, -Vector3.UnitZ));
        var before = pose.Turns[wrist];
        pose.Rotate(wrist, rotation);
        pose.Turns[wrist] = Quaternion.Slerp(before, pose.Turns[wrist], folded);
        for (int joint = wrist + 2; joint <= wrist + 6; joint += 2) pose.Offsets[joint] *= 1 - .42f * folded;
    }

    static Quaternion Basis(Vector3 along, Vector3 toward)
    {
        along = along.Normalised();
        toward = (toward - along * Vector3.Dot(along, toward)).Normalised();
        // The cross product makes the frame right-handed, as a rotation must be. The two
        // directions given must not be parallel.
        var across = Vector3.Cross(along, toward);
        return Quaternion.CreateFromRotationMatrix(new(along.X, along.Y, along.Z, 0, toward.X, toward.Y, toward.Z, 0, across.X, across.Y, across.Z, 0, 0, 0, 0, 1));
    }

    static void Gather(Skeleton skeleton, Pose pose, int web, float folded)
    {
        int arm = skeleton[web].Parent, before = skeleton[arm].Parent;
        // Fully folded, a web on the elbow keeps half its width, the others .4.
        float width = 1 - folded * (skeleton.Kind(arm) == "elbow" ? .5f : .6f);
        var rotation = Quaternion.Slerp(pose.Rotations[before], pose.Rotations[arm], .5f);
        // Offsets are seen from the arm, so its rotation is taken out; the web then lies halfway
        // between the arm and the bone before it.
        pose.Offsets[web] = Vector3.Transform(skeleton.FromParent(web) * width, Quaternion.Conjugate(pose.Rotations[arm]) * rotation);
        pose.Rotate(web, rotation);
    }
}
