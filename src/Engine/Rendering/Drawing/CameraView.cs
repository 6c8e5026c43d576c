using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Everything that a camera draws in one picture. The lists are filled again for each picture.</summary>
public sealed class CameraView
{
    // The ratio of radius to distance below which a model is drawn with fewer triangles, or not at all.
    const float fewTriangles = 0.09f, pixel = 0.00052f, fewPixels = pixel * FarMesh.FewPixels, morePixels = pixel * FarMesh.MorePixels, tooSmall = 0.0022f;
    const float highEnough = 0.5f;

    /// <summary>
    /// The round shadow under a character, and what is left of it beside that of the sun, which begins behind the heels and is missing in the shade.
    /// </summary>
    static readonly (float Dark, float Wide, float Reach) round = (1, 1, 90), underSoles = (0.8f, 0.6f, 35);

    /// <summary>Figures among widgets are few and looked at closely, so faces keep their pupils and brows at every quality level.</summary>
    const float leastDetailAmongWidgets = 1;

    /// <summary>Of what is wider, such as a pen or a fence, the nearest part decides. Trees grow from one piece, and widgets are measured in pixels.</summary>
    const float widestPart = 14;

    /// <summary>The distance beyond which leaves never have to fade in front of the player.</summary>
    const float leavesGiveWayWithin = 30;

    static readonly int foliage = LayerTable.Index("Foliage");

    readonly List<SeenModel> solid = [], blended = [], casters = [];
    readonly List<SeenLand> land = [], landOfShadows = [];
    int lands;

    public Camera Camera { get; }

    /// <summary>From world space to the camera's space, in which z points away from it.</summary>
    public Matrix4x4 ToView { get; private set; }
    public Matrix4x4 Projection { get; private set; }
    public Matrix4x4 ToScreen { get; private set; }
    public Vector3 Eye { get; private set; }
    public Frustum Frustum { get; private set; }

    /// <summary>The area between the camera and its target in which trees fade.</summary>
    public SightGap Gap { get; } = new();
    public Air Air { get; private set; }
    public LitLamps Lamps { get; } = new();

    /// <summary>From world space to the shadow map. Null without live shadows.</summary>
    public Matrix4x4? ToShadow { get; private set; }

    /// <summary>Sorted from near to far.</summary>
    public ReadOnlySpan<SeenModel> Solid => CollectionsMarshal.AsSpan(solid);

    /// <summary>
    /// Sorted by render queue, then from far to near. Contains fading models, and all models among widgets, because their order depends on the
    /// queue.
    /// </summary>
    public ReadOnlySpan<SeenModel> Blended => CollectionsMarshal.AsSpan(blended);

    /// <summary>Models that may cast a visible shadow, even if they are not visible themselves.</summary>
    public ReadOnlySpan<SeenModel> Casters => CollectionsMarshal.AsSpan(casters);

    /// <summary>One for each visible terrain.</summary>
    public ReadOnlySpan<SeenLand> Land => CollectionsMarshal.AsSpan(land)[..lands];

    /// <summary>Trees that may cast a visible shadow.</summary>
    public ReadOnlySpan<SeenLand> LandOfShadows => CollectionsMarshal.AsSpan(landOfShadows)[..lands];

    /// <summary>Particles, lines and marks on the ground.</summary>
    public QuadList Quads { get; } = new();

    /// <summary>Those in the picture that do not know yet that they are visible.</summary>
    internal List<Renderer> Newcomers { get; } = [];

    internal CameraView(Camera camera) => Camera = camera;

    /// <summary>Updates the lighting and fog. It is called again before drawing, because listeners may change the fog for this camera.</summary>
    internal void TakeAir() => Air = Air.For(Camera);

    /// <summary>Finds out who is seen, and fills the lists if there is somebody to draw them.</summary>
    internal void Gather(int picture)
    {
        ToView = Camera.ToView;
        Projection = Camera.Projection;
        Eye = Camera.Object.Position;
        ToScreen = ToView * Projection;
        Frustum = new Frustum(ToScreen);
        Gap.Look(Eye, Camera.keepsInSight.Alive() is { } kept ? kept.Position + Camera.sightOffset : Eye,
            Camera.alsoKeepsInSight.Alive()?.Position + Vector3.UnitY, Camera.sightWidth, Camera.sightOffset.Y, Camera.opensWay, Camera.HasCut);
        TakeAir();
        Lamps.Gather(Camera, Eye);
        solid.Clear();
        blended.Clear();
        casters.Clear();
        Quads.Clear();
        Newcomers.Clear();

        bool isDrawn = Pictures.Painter is not null;
        var look = QualityLook.Now;
        bool hasShadows = look.ShadowSize > 0 && !Camera.isOrthographic && !Camera.SeesWidgets && Air.SunLight != Vector3.Zero;
        ToShadow = hasShadows ? SunLook.Around(Eye, Camera.Object.Forward, Air.ToSun, look) : null;
        float shadowReach = hasShadows ? look.ShadowReach * 1.5f : 0, detail = Camera.SeesWidgets ? MathF.Max(look.Detail, leastDetailAmongWidgets) : look.Detail;
        var shadow = hasShadows ? underSoles : round;
        foreach (var renderer in Objects.All<Renderer>())
        {
            if (!renderer.Enabled || (Camera.cullingMask >> renderer.Object.Layer & 1) == 0) continue;

            var bounds = renderer.Bounds;
            float radius = bounds.Size.Length() / 2, distance = Vector3.Distance(bounds.Centre, Eye),
                away = Camera.isOrthographic ? Camera.orthographicSize * 2 : distance;
            float reach = Camera.layerDistances[renderer.Object.Layer];
            if (reach > 0 && distance - radius > reach) continue;

            bool castsShadow = renderer.castsShadows != ShadowMode.Off && distance - radius < shadowReach;
            bool isSeen = renderer.castsShadows != ShadowMode.ShadowsOnly && (Camera.isOrthographic || radius > distance * tooSmall) && Frustum.Sees(bounds);
            if (isSeen)
            {
                renderer.SeenIn = picture;
                if (!renderer.IsVisible) Newcomers.Add(renderer);
            }
            if (!isDrawn) continue;
            if (isSeen && renderer.Alive() is IDrawsQuads flat)
            {
                if (renderer is ParticleRenderer && Gap.HidesSmoke(bounds) && IsOfBuilding(renderer.Object)) continue;

                flat.Draw(this, Quads);
                Quads.Close(renderer, renderer.SharedMaterial ?? renderer.UsualMaterial, distance, Camera.SeesWidgets ? renderer.QueueAmongWidgets : null);
                continue;
            }
            if (isSeen && renderer.Alive() is SkinnedRenderer { mesh: { } body } && !Camera.SeesWidgets && distance < shadow.Reach
                && !IsCarried(renderer.Object))
            {
                float above = Terrain.GroundUnder(bounds.Centre, out float ground) ? Numbers.Share(ground, ground + highEnough, bounds.Max.Y) : 1; // 0 once it has sunk
                float solidity = 1 - (renderer.SharedMaterial?.DitheringBeside ?? 0);
                GroundMarks.LayShadow(solidity * shadow.Dark, new(bounds.Centre.X, renderer.Object.Position.Y, bounds.Centre.Z),
                    body.Bounds.Size * (above * shadow.Wide), renderer.Object.ToWorld, Eye, Quads);
                Quads.Close(null, Material.Mark, distance);
            }
            if (isSeen || castsShadow) Add(renderer, isSeen, castsShadow, distance, radius * detail / away, SizeOfPart(renderer, radius, away) * detail);
        }
        lands = 0;
        if (!isDrawn) return;

        if (Quality.Level == 0)
            foreach (var lamp in Lamps.Places)
            {
                var flame = lamp.AsVector3();
                GroundMarks.LayLight(flame, 1 / MathF.Sqrt(lamp.W), Lamps.Share, Eye, Quads);
                Quads.Close(null, Material.Mark, Vector3.Distance(flame, Eye));
            }
        GatherLand(shadowReach);
        foreach (var projector in Objects.All<Projector>()) Add(projector);
        Quads.Sort();
        solid.Sort(static (a, b) => SeenModel.NearestFirst(a, b));
        blended.Sort(static (a, b) => SeenModel.ByQueueThenFarthest(a, b));
    }

    float SizeOfPart(Renderer renderer, float radius, float away) =>
        radius <= widestPart || renderer.Object.Layer == foliage || Camera.isOrthographic ? radius / away : widestPart / MathF.Max(away - radius + widestPart, widestPart);

    static bool IsOfBuilding(SceneObject smoke)
    {
        for (var above = smoke.Parent.Alive(); above is not null; above = above.Parent.Alive())
            if (SightGap.IsBuilt(above)) return true;
        return false;
    }

    /// <summary>Riders cast no shadow of their own on the ground.</summary>
    static bool IsCarried(SceneObject character) => character.GetAbove<Animator>()?.Object.Parent?.GetAbove<Animator>() is not null;

    /// <summary>The target of the camera keeps its full detail at any distance.</summary>
    public bool IsFollowed(SceneObject character) => IsPartOf(character, Camera.keepsInSight.Alive());

    /// <summary>Whatever is nearer to the eye than that begins to vanish.</summary>
    public float ClearanceFor(SceneObject character) =>
        IsFollowed(character) || IsPartOf(character, Camera.keepsWhole.Alive()) ? 0
        : IsPartOf(character, Camera.alsoKeepsInSight.Alive()) ? Gap.ClearanceBeforeTarget : Gap.Clearance;

    static bool IsPartOf(SceneObject thing, SceneObject? whole)
    {
        if (whole is null) return false;

        for (SceneObject? above = thing; above.Alive() is { } here; above = here.Parent)
            if (here == whole) return true;
        return false;
    }

    void Add(Projector projector)
    {
        if (!projector.Enabled || projector.material is not { } material || (Camera.cullingMask >> projector.Object.Layer & 1) == 0) return;

        GroundMarks.Lay(projector.Object.Position, projector.orthographicSize, Colour.White, Eye, Quads);
        Quads.Close(null, material, Vector3.Distance(Eye, projector.Object.Position));
    }

    void GatherLand(float shadowReach)
    {
        for (int i = 0; i < Terrain.All.Count; i++)
        {
            var terrain = Terrain.All[i];
            if ((Camera.cullingMask >> terrain.Object.Layer & 1) == 0 || Landscapes.Of(terrain, Air.ToSun) is not { } landscape) continue;
            if (land.Count == lands)
            {
                land.Add(new SeenLand());
                landOfShadows.Add(new SeenLand());
            }
            landscape.Choose(terrain, this, Frustum, 0, land[lands]);
            if (ToShadow is { } toShadow) landscape.Choose(terrain, this, new Frustum(toShadow), shadowReach, landOfShadows[lands]);
            else landOfShadows[lands].Clear();
            lands++;
        }
    }

    void Add(Renderer renderer, bool isSeen, bool castsShadow, float distance, float size, float sizeOfPart)
    {
        if (renderer.ShownMesh is not { Triangles.Length: > 0 } mesh) return;
        if (sizeOfPart < fewTriangles && !IsFollowed(renderer.Object))
        {
            mesh = mesh.Low ?? mesh;
            mesh = (size < fewPixels ? mesh.Afar : size < morePixels ? mesh.Small : null) ?? mesh;
        }

        int parts = Math.Min(mesh.Parts.Length, renderer.materials.Length);
        if (parts > 1)
            for (int i = 0; i < parts; i++) Add(renderer.materials[i], i);
        else Add(renderer.SharedMaterial ?? renderer.UsualMaterial, -1);

        void Add(Material material, int part)
        {
            int? turn = Camera.SeesWidgets ? renderer.QueueAmongWidgets : null;
            float sun = ToShadow is null && !Camera.SeesWidgets && renderer.Alive() is SkinnedRenderer ? Landscapes.SunAt(renderer.Object.Position) : 1;
            var model = new SeenModel(renderer, mesh, part, material, distance, turn ?? material.renderQueue, sun, LeftOf(renderer, mesh, material, distance));
            if (isSeen) (material.IsBlended || model.IsFading || Camera.SeesWidgets ? blended : solid).Add(model);
            if (isSeen && model.IsFading && SightGap.IsBuilt(renderer.Object)) blended.Add(model with { IsOpening = true });
            if (castsShadow && !material.IsBlended && !(material.HasVanished && renderer is SkinnedRenderer)) casters.Add(model);
        }
    }

    float LeftOf(Renderer renderer, Mesh mesh, Material material, float distance)
    {
        if (Camera.SeesWidgets) return 1;

        float left = 1 - material.Dithering;
        var thing = renderer.Object;
        if (thing.Layer == foliage)
        {
            bool mayGiveWay = distance < leavesGiveWayWithin && !IsPartOf(thing, Camera.alsoKeepsInSight.Alive());
            return mayGiveWay ? left * (1 - Gap.Hides(mesh, thing.Position, thing.Scale.X, thing.Scale.Y)) : left;
        }
        if (SightGap.IsBuilt(thing)) return Gap.Opens(renderer.Bounds) is > 0 and var open ? MathF.Min(left, 1 - open) : 1;
        return renderer.Alive() is SkinnedRenderer ? MathF.Min(left, 1 - Gap.Clears(renderer.Bounds, ClearanceFor(thing))) : left;
    }
}
