namespace Engine;

/// <summary>Gives the camera beside it the pose and lens of the live virtual camera, and blends when another one becomes live.</summary>
public sealed class CameraBrain : Component
{
    /// <summary>The blend between two cameras that are not listed in <see cref="blends"/>.</summary>
    public CameraBlend defaultBlend = new();
    public List<CameraBlend> blends = [];

    /// <summary>Raised before the picture is drawn, with the new live camera and the previous one.</summary>
    public Signal<VirtualCamera, VirtualCamera?> Activated { get; } = new();

    static readonly LayerMask walls = LayerMask.Of("Default", "Terrain", "Obstacle", "Tree");

    readonly CameraPassage passage = new();
    VirtualCamera? live;
    Camera? picture;

    public VirtualCamera? Live => live.Alive() is { IsActive: true } now ? now : null;
    public bool IsBlending => passage.IsOnTheWay;

    internal void Step()
    {
        if (!IsOn || Choose() is not { } chosen) return;

        if (chosen != live)
        {
            var before = live.Alive();
            live = chosen;
            var blend = BlendFor(before, chosen);
            passage.Begin(chosen.ComesWithin ?? (blend.onlyInSight && !IsFollowedInSight() ? 0 : blend.seconds));
            chosen.ComesWithin = null;
            if (!passage.IsOnTheWay)
            {
                Inbetweens.Cut();
                Object.Get<Camera>()?.Cut();
            }
            Activated.RaiseGuarded(chosen, before);
        }
        var pose = passage.Show(chosen.Update(Time.Delta), Time.RealDelta);
        var (shift, turn) = Shakes.Now;
        (Object.Position, Object.Rotation) = (pose.Position + shift, pose.Rotation * turn);
        Apply(pose.Lens);
    }

    static VirtualCamera? Choose()
    {
        VirtualCamera? best = null;
        foreach (var camera in Objects.All<VirtualCamera>())
            if (camera.Enabled && !camera.IsChild && camera.GoesBefore(best)) best = camera;
        return best;
    }

    CameraBlend BlendFor(VirtualCamera? from, VirtualCamera to)
    {
        foreach (var blend in blends)
            if ((blend.from == "" || blend.from == from?.Object.Name) && (blend.to == "" || blend.to == to.Object.Name)) return blend;
        return defaultBlend;
    }

    /// <summary>True if the picture shows whom the camera follows, near and with nothing in between. Then the way to him is free too.</summary>
    bool IsFollowedInSight()
    {
        const float farthest = 14;
        const float edge = 0.8f;

        if (picture.Alive() is not { } camera || camera.keepsInSight.Alive() is not { } followed) return false;

        var way = followed.Position + camera.sightOffset - Object.Position;
        float length = way.Length();
        return length < farthest && Numbers.Angle(Object.Forward, way) < camera.fieldOfView * edge
            && !Physics.Ray(Object.Position, way.Normalised(), out _, length, walls, TriggerRule.Ignore);
    }

    void Apply(System.Numerics.Vector4 lens)
    {
        picture = picture.Alive() ?? Object.Get<Camera>();
        if (picture.Alive() is { } camera) (camera.fieldOfView, camera.near, camera.far, camera.orthographicSize) = (lens.X, lens.Y, lens.Z, lens.W);
    }
}

/// <summary>The length of the change between two cameras, which are named by their objects. An empty name matches any camera.</summary>
[ContentRecord]
public sealed class CameraBlend
{
    public string from = "", to = "";

    /// <summary>0 changes at once.</summary>
    public float seconds = 1;

    /// <summary>Changes at once if the last picture does not show whom the new camera follows: the way there could lead through trees and walls.</summary>
    public bool onlyInSight;
}
