using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>All that one camera draws in one picture. It is gathered anew each time, in lists that are kept.</summary>
public sealed class CameraView
{
    // Radius by distance: what looks smaller is drawn with fewer triangles, or not at all.
    const float fewTriangles = 0.06f, tooSmall = 0.0022f;

    readonly List<SeenModel> solid = [], blended = [], casters = [];

    public Camera Camera { get; }

    /// <summary>From the world to the camera's own space, in which z grows away from it.</summary>
    public Matrix4x4 ToView { get; private set; }
    public Matrix4x4 Projection { get; private set; }
    public Matrix4x4 ToScreen { get; private set; }
    public Vector3 Eye { get; private set; }
    public Frustum Frustum { get; private set; }
    public Air Air { get; private set; }

    /// <summary>Nearest first.</summary>
    public ReadOnlySpan<SeenModel> Solid => CollectionsMarshal.AsSpan(solid);

    /// <summary>By render queue, and within one farthest first. Among widgets all models lie here, because the queue decides what covers what.</summary>
    public ReadOnlySpan<SeenModel> Blended => CollectionsMarshal.AsSpan(blended);

    /// <summary>What may throw a shadow into the picture, seen or not.</summary>
    public ReadOnlySpan<SeenModel> Casters => CollectionsMarshal.AsSpan(casters);

    internal CameraView(Camera camera) => Camera = camera;

    internal void Gather(int picture)
    {
        (ToView, Projection, Eye) = (Camera.ToView, Camera.Projection, Camera.Object.Position);
        ToScreen = ToView * Projection;
        Frustum = new Frustum(ToScreen);
        Air = Air.For(Camera);
        solid.Clear();
        blended.Clear();
        casters.Clear();

        float shadowReach = Camera.isOrthographic ? 0 : QualityLook.Now.ShadowReach * 1.5f;
        foreach (var renderer in Objects.All<Renderer>())
        {
            if (!renderer.Enabled || (Camera.cullingMask >> renderer.Object.Layer & 1) == 0) continue;

            var bounds = renderer.Bounds;
            float radius = bounds.Size.Length() / 2, distance = Vector3.Distance(bounds.Centre, Eye);
            float reach = Camera.layerDistances[renderer.Object.Layer];
            if (reach > 0 && distance - radius > reach) continue;

            bool castsShadow = renderer.castsShadows != ShadowMode.Off && distance - radius < shadowReach;
            bool isSeen = renderer.castsShadows != ShadowMode.ShadowsOnly && (Camera.isOrthographic || radius > distance * tooSmall) && Frustum.Sees(bounds);
            if (isSeen) renderer.SeenIn = picture;
            if (isSeen || castsShadow) Add(renderer, isSeen, castsShadow, distance, radius < distance * fewTriangles * QualityLook.Now.Detail);
        }
        solid.Sort(static (a, b) => SeenModel.NearestFirst(a, b));
        blended.Sort(static (a, b) => SeenModel.ByQueueThenFarthest(a, b));
    }

    void Add(Renderer renderer, bool isSeen, bool castsShadow, float distance, bool low)
    {
        if (renderer.ShownMesh is not { Triangles.Length: > 0 } mesh) return;
        if (low && mesh.Low is { } lower) mesh = lower;

        if (renderer.materials.Length == 0) Add(Material.Usual);
        else
            foreach (var material in renderer.materials) Add(material);

        void Add(Material material)
        {
            var model = new SeenModel(renderer, mesh, material, distance);
            if (isSeen) (material.IsBlended || Camera.SeesWidgets ? blended : solid).Add(model);
            if (castsShadow && !material.IsBlended) casters.Add(model);
        }
    }
}
