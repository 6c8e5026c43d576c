using System.Numerics;

namespace Engine;

/// <summary>
/// Who is carried is no post: his head comes a little later than his seat. So he leans back when the animal leaps off, forward
/// when it stops, and every blow shakes him.
/// </summary>
sealed class Sway
{
    const float swingsPerSecond = 1.5f, damping = 0.45f, secondsToFeel = 0.12f;

    /// <summary>Units per second. Whose speed changes more at once was put elsewhere.</summary>
    const float fastestChange = 40;

    const float mostDegrees = 24, looksLevel = 0.6f, still = 0.1f;

    /// <summary>How far the head is from where the clips have it, in the world, and how fast that changes.</summary>
    Vector3 behind, speed;

    /// <summary>Of the head, as it is carried. Null until it is known.</summary>
    Vector3? place, velocity;

    /// <summary>True if it changed the pose.</summary>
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
        var lean = new Vector3(Degrees(way.Z, height), 0, -Degrees(way.X, height));
        if (lean.Length() < still) return false;

        pose.Bend(back, lean);
        pose.Bend(neck, -looksLevel * lean);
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
