using System.Numerics;

namespace Engine;

/// <summary>
/// Lets a rider's head follow his seat with a small delay: he leans back when the animal accelerates, forward when it stops, and is shaken
/// by blows. Each step that lifts him bends his back, and when the saddle falls away he rises from it on his knees.
/// </summary>
sealed class Sway
{
    const float swingsPerSecond = 1.5f, damping = 0.45f, secondsToFeel = 0.12f;

    /// <summary>In units per second. A greater change of speed means that the character was moved to another place.</summary>
    const float fastestChange = 40;

    const float mostDegrees = 24, neckShare = 0.6f, still = 0.1f;

    /// <summary>How far he rises with the head, the greatest height in units, and how far his back bends for each unit of the way down.</summary>
    const float riseShare = 0.6f, mostRise = 0.09f, bendPerUnit = 130, mostBend = 14;

    const int hips = 0;

    /// <summary>The distance between the head's actual position and that in the clips, in world space, and its change per second.</summary>
    Vector3 behind, speed;

    /// <summary>The head's position and velocity. Null in the first frame.</summary>
    Vector3? place, velocity;

    /// <summary>Returns true if it has changed the pose.</summary>
    public bool Step(Pose pose, SceneObject model, bool isCarried, float delta)
    {
        var (neck, back) = (pose.Model.NeckNodes, pose.Model.BackNodes);
        if (!isCarried || neck.Length == 0 || back.Length == 0)
        {
            (place, velocity) = (null, null);
            return false;
        }

        var head = pose[neck[^1]].Position;
        var before = place;
        place = model.PointToWorld(head);
        Swing((place - before) / delta, delta);

        var way = Vector3.Transform(behind, Quaternion.Inverse(model.Rotation));
        float height = head.Y - pose[back[0]].Position.Y;
        float bend = Math.Clamp(-way.Y * bendPerUnit, 0, mostBend);
        var lean = new Vector3(Degrees(way.Z, height) + bend, 0, -Degrees(way.X, height));
        if (lean.Length() < still && way.Y <= 0) return false;

        pose.Local.Moves[hips].Y += Math.Clamp(way.Y * riseShare, 0, mostRise);
        pose.Bend(back, lean);
        pose.Bend(neck, -neckShare * lean);
        return true;
    }

    void Swing(Vector3? carried, float delta)
    {
        const float pull = MathF.Tau * swingsPerSecond;
        if (carried is not { } now || velocity is not { } last || Vector3.Distance(now, last) > fastestChange)
        {
            (velocity, behind, speed) = (carried, default, default);
            return;
        }
        var next = Damping.Follow(last, now, secondsToFeel, delta);
        speed += last - next - delta * pull * (pull * behind + 2 * damping * speed);
        behind += speed * delta;
        velocity = next;
    }

    static float Degrees(float way, float height) => Math.Clamp(float.RadiansToDegrees(MathF.Atan2(way, height)), -mostDegrees, mostDegrees);
}
