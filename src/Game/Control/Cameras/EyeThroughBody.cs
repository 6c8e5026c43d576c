namespace PexloGames;

/// <summary>
/// Tells when the camera is about to go through the player's own mount. Then all of it has to vanish in time, or he would see it cut open.
/// </summary>
sealed class EyeThroughBody
{
    public const float secondsToVanish = 0.1f;

    /// <summary>How close to its skin the camera may come, and how far away it is when the mount comes back.</summary>
    const float room = 0.5f, roomToComeBack = 0.8f;
    const double secondsBetweenLooks = 0.05;

    /// <summary>Between neck, saddle and legs the camera is in the open for a moment. The mount would flash up there.</summary>
    public const double secondsToComeBack = 0.8;

    /// <summary>In a frame. A camera that goes farther was put elsewhere.</summary>
    const float mostStep = 1;

    /// <summary>Where the camera was in the last frame, as the mount sees it, which may also turn or walk into it.</summary>
    Vector3 before;

    /// <summary>How far the camera has moved past the mount in this frame, and how much less than in the one before.</summary>
    Vector3 step;
    float slowing;

    double lookedAt = double.NegativeInfinity, nearAt = double.NegativeInfinity;
    bool meetsSkin, isInside;

    public bool IsNear => meetsSkin || isInside;
    public bool WasNear => Time.RealSinceStart < nearAt + secondsToComeBack;

    /// <param name="isRidden">He sits on it. Then the camera keeps its distance, and the mount stays.</param>
    public void Follow(SceneObject eye, Dino mount, bool isRidden)
    {
        float speed = step.Length();
        step = eye.Position - mount.Object.PointToWorld(before);
        before = mount.Object.PointFromWorld(eye.Position);
        if (step.Length() > mostStep) step = default;
        slowing = MathF.Max(0, speed - step.Length());

        bool isAsHigh = eye.Position.Y > mount.Object.Position.Y && eye.Position.Y < mount.saddleNode.Position.Y;
        isInside = !isRidden && isAsHigh && Footprint.Of(mount.Object).DistanceTo(eye.Position) < 0;
        if (isRidden || Time.RealSinceStart >= lookedAt + secondsBetweenLooks)
        {
            lookedAt = Time.RealSinceStart;
            meetsSkin = !isRidden && mount.dinoMeshRenderer is { } body
                && Skin.IsNear(body, eye.Position, eye.Position + WayIn(2 * secondsToVanish), meetsSkin ? roomToComeBack : room);
        }
        if (IsNear) nearAt = Time.RealSinceStart;
    }

    /// <summary>How far the camera will go in so many seconds. It stops softly, and often before it comes to the mount.</summary>
    public Vector3 WayIn(float seconds)
    {
        float frames = seconds * Time.FramesPerSecond, speed = step.Length();
        if (slowing > 0) frames = MathF.Min(frames, speed / slowing);
        return step.Normalised() * (speed * frames - slowing * frames * frames / 2);
    }
}
