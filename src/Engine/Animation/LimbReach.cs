using System.Numerics;

namespace Engine;

/// <summary>
/// Bends an arm or leg so that the hand or foot reaches its goal. If the goal appears, disappears or jumps, the limb moves there quickly
/// but never at once.
/// </summary>
sealed class LimbReach
{
    const float seconds = 0.25f, jump = 0.08f, lastBit = 0.03f;

    float positionWeight, rotationWeight;
    Vector3 position, behind;
    Quaternion rotation = Quaternion.Identity, turnedBehind = Quaternion.Identity;
    float behindShare;

    public Goal Goal { get; } = new();

    public bool IsIdle => Goal is { PositionWeight: 0, RotationWeight: 0 } && positionWeight == 0 && rotationWeight == 0;

    /// <summary>The goal is in world space, the limb in the space of the model.</summary>
    public void Step(Pose pose, LimbJoints limb, SceneObject model, float delta)
    {
        if (Goal.PositionWeight > 0 || Goal.RotationWeight > 0) Follow(model.PointFromWorld(Goal.Position), Quaternion.Inverse(model.Rotation) * Goal.Rotation);

        positionWeight = Toward(positionWeight, Goal.PositionWeight, delta / seconds);
        rotationWeight = Toward(rotationWeight, Goal.RotationWeight, delta / seconds);
        behindShare = Toward(behindShare, 0, delta / seconds);
        float late = Numbers.Soft(behindShare);
        Bend(pose, limb, position + behind * late, Quaternion.Slerp(rotation, turnedBehind * rotation, late), Numbers.Soft(positionWeight), Numbers.Soft(rotationWeight));
    }

    /// <summary>Starts from the limb's current position when the goal has jumped.</summary>
    void Follow(Vector3 newPosition, Quaternion newRotation)
    {
        if (positionWeight > 0 && Vector3.Distance(newPosition, position) > jump)
        {
            float late = Numbers.Soft(behindShare);
            behind = position + behind * late - newPosition;
            turnedBehind = Quaternion.Slerp(rotation, turnedBehind * rotation, late) * Quaternion.Inverse(newRotation);
            behindShare = 1;
        }
        (position, rotation) = (newPosition, newRotation);
    }

    public static void Bend(Pose pose, LimbJoints limb, Vector3 goal, Quaternion turn, float weight, float turnWeight)
    {
        var (root, rootTurn) = pose[limb.Root];
        var (middle, middleTurn) = pose[limb.Middle];
        var (end, endTurn) = pose[limb.End];
        var (point, pointTurn) = pose[limb.Point];

        // The position of the end joint at which the point at the sole or palm reaches the goal.
        var wantedEndTurn = Quaternion.Slerp(endTurn, turn * Quaternion.Inverse(pointTurn) * endTurn, turnWeight);
        var fromEnd = Vector3.Transform(point - end, wantedEndTurn * Quaternion.Inverse(endTurn));
        var target = Vector3.Lerp(end, goal - fromEnd, weight);

        float upper = Vector3.Distance(root, middle), lower = Vector3.Distance(middle, end);
        var way = target - root;
        float far = way.Length(), reach = Math.Clamp(float.Lerp(far, Eased(far, upper + lower), weight), MathF.Abs(upper - lower) + 0.001f, (upper + lower) * 0.999f);
        var along = way.Normalised();
        if (along == Vector3.Zero) return;

        // The knee or elbow stays on its side.
        var before = (end - root).Normalised();
        var side = Vector3.Transform(middle - root - before * Vector3.Dot(middle - root, before), Between(before, along)).Normalised();
        if (side == Vector3.Zero) side = (limb.BendsToward - along * Vector3.Dot(limb.BendsToward, along)).Normalised();
        float forward = (upper * upper - lower * lower + reach * reach) / (2 * reach);
        var newMiddle = root + along * forward + side * MathF.Sqrt(Math.Max(0, upper * upper - forward * forward));
        var newEnd = root + along * reach;

        var newRootTurn = Between((middle - root).Normalised(), (newMiddle - root).Normalised()) * rootTurn;
        var carried = Vector3.Transform(end - middle, newRootTurn * Quaternion.Inverse(rootTurn));
        var newMiddleTurn = Between(carried.Normalised(), (newEnd - newMiddle).Normalised()) * newRootTurn * Quaternion.Inverse(rootTurn) * middleTurn;

        var nodes = pose.Model.Nodes;
        var above = nodes[limb.Root].Parent is >= 0 and var parent ? pose[parent].Rotation : Quaternion.Identity;
        pose.Local.Turns[limb.Root] = Quaternion.Inverse(above) * newRootTurn;
        pose.Local.Turns[limb.Middle] = Quaternion.Inverse(newRootTurn) * newMiddleTurn;
        pose.Local.Turns[limb.End] = Quaternion.Inverse(newMiddleTurn) * wantedEndTurn;
    }

    /// <summary>Keeps the limb from stretching completely, because the knee or elbow would snap into place.</summary>
    static float Eased(float far, float longest)
    {
        float last = longest * lastBit, over = far - (longest - last);
        return over <= 0 ? far : longest - last * MathF.Exp(-over / last);
    }

    /// <summary>The shortest rotation from one direction to another.</summary>
    static Quaternion Between(Vector3 from, Vector3 to)
    {
        float cosine = Vector3.Dot(from, to);
        if (cosine < -0.9999f)
        {
            var across = Vector3.Cross(from, MathF.Abs(from.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX);
            return Quaternion.CreateFromAxisAngle(across.Normalised(), MathF.PI);
        }
        return Quaternion.Normalize(new Quaternion(Vector3.Cross(from, to), 1 + cosine));
    }

    static float Toward(float value, float wanted, float step) => value < wanted ? Math.Min(wanted, value + step) : Math.Max(wanted, value - step);
}
