using System.Numerics;

namespace Engine;

/// <summary>
/// Moves smoothly from one camera to another, even if the new one moves or a third one becomes live on the way. If both look at the same
/// thing, the camera moves around it and not through it. On the way it never comes nearer to the ground than at both ends.
/// </summary>
sealed class CameraPassage
{
    /// <summary>Above this distance the camera cuts instead of flying through trees and hills.</summary>
    const float farthestWay = 150;

    /// <summary>Nearer things are not what a camera shows, and cameras whose directions are more alike than that need not move around anything.</summary>
    const float nearest = 1, leastTurn = 0.95f;

    CameraPose shown;
    Vector4 lensBehind;
    float passed, seconds;
    bool begins, hasShown;

    /// <summary>Whom both cameras show, if that is known. They may look at him from opposite sides, or each a little past him.</summary>
    public Vector3? Subject { private get; set; }

    /// <summary>How high the camera has to be at a place, because somebody's body is there.</summary>
    public Func<Vector3, float>? HeightOver { private get; set; }

    /// <summary>How far it rises on its way to get over that body.</summary>
    float rises;

    /// <summary>The height above the ground at which the way began.</summary>
    float? heightBehind;

    // How the old camera looked beside the way's own direction.
    float yawAside, pitchAside;
    Quaternion rolledBehind = Quaternion.Identity;

    // For a straight movement.
    Vector3 behind;

    // For a movement around a common target: its distance from the new camera, and the old camera's position relative to it.
    float? toMiddle;
    float yawBehind, pitchBehind, lengthBehind;

    public bool IsOnTheWay => seconds > 0 && passed < seconds;

    /// <summary>Call it before the new camera's first pose. 0 seconds cut.</summary>
    public void Begin(float over)
    {
        begins = hasShown && over > 0;
        seconds = hasShown ? over : 0;
        passed = 0;
    }

    public CameraPose Show(CameraPose wanted, float delta)
    {
        if (begins)
        {
            begins = false;
            if (Vector3.Distance(shown.Position, wanted.Position) > farthestWay) seconds = 0;
            else SetOut(wanted);
        }
        passed += delta;
        float left = IsOnTheWay ? Numbers.Soft(1 - passed / seconds) : 0;
        shown = left == 0 ? wanted : Rise(OnWay(wanted, left), left);
        hasShown = true;
        return shown;
    }

    void SetOut(CameraPose wanted)
    {
        lensBehind = shown.Lens - wanted.Lens;
        heightBehind = HeightOf(shown);
        toMiddle = SharedSight(shown, wanted) ?? (Subject is { } subject ? SightOf(subject, shown, wanted) : null);
        if (toMiddle is { } distance)
        {
            var middle = wanted.Position + wanted.Forward * distance;
            var (yaw, pitch) = Angles(wanted.Position - middle);
            var before = shown.Position - middle;
            var (yawBefore, pitchBefore) = Angles(before);
            (yawBehind, pitchBehind, lengthBehind) = (Damping.Wrap(yawBefore - yaw), pitchBefore - pitch, before.Length() - distance);
            LookBack(-before);
        }
        else
        {
            behind = shown.Position - wanted.Position;
            LookBack(wanted.Forward);
        }
        rises = HeightOver is null ? 0 : Missing(wanted, HeightOver);
    }

    CameraPose OnWay(CameraPose wanted, float left) => OverGround(toMiddle is { } distance ? Around(wanted, distance, left) : Straight(wanted, left), wanted);

    /// <summary>How far it has to rise so that the whole way is free. At its ends there is no room for that.</summary>
    float Missing(CameraPose wanted, Func<Vector3, float> height)
    {
        const int looks = 32;
        const float most = 4;

        float missing = 0;
        for (int i = 1; i < looks; i++)
        {
            float left = i / (float)looks;
            var at = OnWay(wanted, left).Position;
            if (height(at) - at.Y is > 0 and var low) missing = MathF.Max(missing, low / Arc(left));
        }
        return MathF.Min(missing, most);
    }

    /// <summary>Looks down on the subject as far as it rises above him.</summary>
    CameraPose Rise(CameraPose pose, float left)
    {
        var risen = pose.Position + Vector3.UnitY * (rises * Arc(left));
        if (rises == 0 || Subject is not { } subject) return pose with { Position = risen };

        var (yaw, pitch) = Angles(pose.Forward);
        pitch += Angles(subject - risen).Pitch - Angles(subject - pose.Position).Pitch;
        return pose with { Position = risen, Rotation = Turn.Look(Direction(yaw, pitch)) * Roll(pose) };
    }

    /// <summary>Highest in the middle of the way.</summary>
    static float Arc(float left) => 4 * left * (1 - left);

    /// <summary>Keeps how the old camera looks beside the direction that the way begins with.</summary>
    void LookBack(Vector3 ahead)
    {
        var (yaw, pitch) = Angles(ahead);
        var (yawBefore, pitchBefore) = Angles(shown.Forward);
        (yawAside, pitchAside) = (Damping.Wrap(yawBefore - yaw), pitchBefore - pitch);
        rolledBehind = Roll(shown);
    }

    /// <summary>Yaw and pitch turn by themselves, or the horizon would tilt on the way between two level pictures.</summary>
    Quaternion Look(CameraPose wanted, Vector3 ahead, float left)
    {
        var (yaw, pitch) = Angles(ahead);
        return Turn.Look(Direction(yaw + yawAside * left, pitch + pitchAside * left)) * Quaternion.Slerp(Roll(wanted), rolledBehind, left);
    }

    static Quaternion Roll(CameraPose pose) => Quaternion.Inverse(Turn.Look(pose.Forward)) * pose.Rotation;

    CameraPose OverGround(CameraPose pose, CameraPose wanted)
    {
        if (heightBehind is not { } before || HeightOf(wanted) is not { } after || HeightOf(pose) is not { } now) return pose;

        return pose with { Position = pose.Position + Vector3.UnitY * MathF.Max(0, MathF.Min(before, after) - now) };
    }

    /// <summary>Above the ground, or null where there is none.</summary>
    static float? HeightOf(CameraPose pose) => Terrain.GroundUnder(pose.Position, out float ground) ? pose.Position.Y - ground : null;

    CameraPose Straight(CameraPose wanted, float left) =>
        new(wanted.Position + behind * left, Look(wanted, wanted.Forward, left), wanted.Lens + lensBehind * left);

    CameraPose Around(CameraPose wanted, float distance, float left)
    {
        var middle = wanted.Position + wanted.Forward * distance;
        var (yaw, pitch) = Angles(wanted.Position - middle);
        var way = Direction(yaw + yawBehind * left, pitch + pitchBehind * left);
        return new(middle + way * (distance + lengthBehind * left), Look(wanted, -way, left), wanted.Lens + lensBehind * left);
    }

    /// <summary>The distance of the subject before the new camera. Null if one of them does not show it, or both look the same way.</summary>
    static float? SightOf(Vector3 subject, CameraPose from, CameraPose to)
    {
        float before = Vector3.Dot(subject - from.Position, from.Forward), distance = Vector3.Dot(subject - to.Position, to.Forward);
        return before > nearest && distance > nearest && Vector3.Dot(from.Forward, to.Forward) < leastTurn ? distance : null;
    }

    /// <summary>The distance before the new camera at which the old one looks too. Null if they look at different things.</summary>
    static float? SharedSight(CameraPose from, CameraPose to)
    {
        const float farthest = 60;
        Vector3 a = from.Forward, b = to.Forward, way = to.Position - from.Position;
        float alike = Vector3.Dot(a, b), across = 1 - alike * alike;
        if (alike > leastTurn || across < 1e-3f) return null;

        float before = (Vector3.Dot(way, a) - alike * Vector3.Dot(way, b)) / across, distance = before * alike - Vector3.Dot(way, b);
        if (before < nearest || distance is < nearest or > farthest) return null;

        float gap = Vector3.Distance(from.Position + a * before, to.Position + b * distance);
        return gap < MathF.Min(before, distance) * 0.7f ? distance : null;
    }

    /// <summary>The angles in degrees: yaw from +z towards +x, and pitch upwards.</summary>
    static (float Yaw, float Pitch) Angles(Vector3 way) =>
        (MathF.Atan2(way.X, way.Z) * 180 / MathF.PI, MathF.Atan2(way.Y, MathF.Sqrt(way.X * way.X + way.Z * way.Z)) * 180 / MathF.PI);

    static Vector3 Direction(float yaw, float pitch) => Vector3.Transform(Vector3.UnitZ, Turn.By(new(-pitch, yaw, 0)));
}
