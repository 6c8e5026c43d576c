using System.Numerics;

namespace Engine;

/// <summary>
/// Lets the player move the land with a finger, and zoom with two fingers or the mouse wheel. It controls the camera beside it, which looks
/// down and is independent of the virtual cameras.
/// </summary>
public sealed class TouchPanCamera : Component
{
    const float perWheelLine = 8, glideSeconds = 0.6f;

    /// <summary>The distance along the view. A higher number is farther away.</summary>
    public float zoom = 100;
    public float nearestZoom = 40, farthestZoom = 150;

    /// <summary>The limits for the camera's position, as x and z.</summary>
    public Vector2 boundsMin = new(-512, -512), boundsMax = new(512, 512);

    public Signal DragStarted { get; } = new();

    /// <summary>The point on the ground that the finger holds.</summary>
    Vector3? held;
    Vector3 glide;
    float spread;

    protected internal override void Tick()
    {
        var fingers = Input.Touches;
        if (fingers.Count >= 2) Pinch(Vector2.Distance(fingers[0].Position, fingers[1].Position));
        else spread = 0;
        if (Input.Wheel != 0 && !Pointer.IsOverWidget) ZoomBy(-Input.Wheel * perWheelLine);

        if (fingers.Count == 1) Drag(fingers[0]);
        else held = null;
        if (held is null) Glide();
        Stay();
    }

    protected internal override void OnDisabled()
    {
        held = null;
        glide = default;
        spread = 0;
    }

    void Pinch(float now)
    {
        if (spread > 0 && now > 0) ZoomBy(zoom * (spread / now - 1));
        spread = now;
    }

    void ZoomBy(float change)
    {
        float before = zoom;
        zoom = Math.Clamp(zoom + change, nearestZoom, farthestZoom);
        Object.Position -= Object.Forward * (zoom - before);
    }

    void Drag(Touch finger)
    {
        if (finger.Phase == TouchPhase.Began && !Pointer.IsOverWidget)
        {
            held = LandAt(finger.Position);
            glide = default;
        }
        else if (finger.Phase == TouchPhase.Ended) held = null;
        if (finger.Phase != TouchPhase.Moved || held is not { } point || LandAt(finger.Position) is not { } now) return;

        if (glide == default) DragStarted.Raise();
        var way = point - now;
        glide = way / Time.RealDelta;
        Object.Position += way;
    }

    /// <summary>Continues the movement after the finger was lifted, more and more slowly.</summary>
    void Glide()
    {
        if (glide == default) return;
        glide *= 1 - Damping.Share(glideSeconds, Time.RealDelta);
        Object.Position += glide * Time.RealDelta;
        if (glide.LengthSquared() < 0.01f) glide = default;
    }

    void Stay()
    {
        var place = Object.Position;
        var inside = new Vector3(Math.Clamp(place.X, boundsMin.X, boundsMax.X), place.Y, Math.Clamp(place.Z, boundsMin.Y, boundsMax.Y));
        if (inside != place) Object.Position = inside;
    }

    /// <summary>The point where the view through a point of the screen reaches level ground.</summary>
    Vector3? LandAt(Vector2 screenPoint)
    {
        if (Object.Get<Camera>() is not { } camera) return null;

        var ray = camera.RayThrough(screenPoint);
        return ray.Direction.Y < -0.01f ? ray.At(-ray.From.Y / ray.Direction.Y) : null;
    }
}
