namespace PexloGames;

/// <summary>Tells where the camera will be, as the player's own mount sees it, which may also turn or walk into it.</summary>
sealed class EyeAhead
{
    /// <summary>In a frame. A camera that goes farther was put elsewhere.</summary>
    const float mostStep = 1;

    Vector3 before;

    /// <summary>How far the camera has moved past the mount in this frame, and how much less than in the one before.</summary>
    Vector3 step;
    float slowing;

    public void Follow(SceneObject eye, Dino mount)
    {
        float speed = step.Length();
        step = eye.Position - mount.Object.PointToWorld(before);
        before = mount.Object.PointFromWorld(eye.Position);
        if (step.Length() > mostStep) step = default;
        slowing = MathF.Max(0, speed - step.Length());
    }

    /// <summary>How far the camera will go in so many seconds. It stops softly, and often before it comes to the mount.</summary>
    public Vector3 WayIn(float seconds)
    {
        float frames = seconds * Time.FramesPerSecond, speed = step.Length();
        if (slowing > 0) frames = MathF.Min(frames, speed / slowing);
        return step.Normalised() * (speed * frames - slowing * frames * frames / 2);
    }
}
