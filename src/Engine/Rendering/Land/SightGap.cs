using System.Numerics;

namespace Engine;

/// <summary>
/// The area that a camera keeps free of trees: around itself, and between it and its target. A tree inside it fades completely, because
/// half a tree would hide as much. What is built there opens only inside this area, and the rest of it stays solid.
/// </summary>
public sealed class SightGap
{
    const int looks = 8;
    const float leastAroundEye = 1.8f, roomPerCrown = 1.2f, roomAroundLine = 0.8f, extraRoomWhileFaded = 0.8f, shareOfLine = 0.92f;
    const float bodyHeight = 1.6f, belowEye = 2.2f;
    const float secondsToFade = 0.35f, mostDistance = 40, mostToTarget = 70, usualLength = 11;

    /// <summary>Built things are open this far beside the line, in widths.</summary>
    const float besideLine = 1.3f, opened = 0.8f;

    const float mostClearance = 5, clearShare = 0.6f, clearShareBeforeTarget = 0.4f, smokeShare = 0.8f, hardlyFaded = 0.001f;

    static readonly int built = LayerTable.Index("Obstacle");

    static readonly Shared<Mesh, TreeShape> shapes = new(static mesh => new TreeShape(mesh));

    /// <summary>Trees that are fading, by their positions.</summary>
    readonly Dictionary<Vector3, (float Share, double At)> givingWay = [];

    Vector3 followed;
    Vector3? target;
    float width, headHeight, reach, step;
    double now;
    bool opensWay;

    public Vector3 Eye { get; private set; }

    /// <summary>The distance to the target of the camera. 0 if a film shows something else.</summary>
    internal float Length { get; private set; }

    /// <summary>The distance from the eye beyond which a tree with this radius never has to fade.</summary>
    internal float Reach(float radius) => reach + radius + RoomAroundEye(radius) + extraRoomWhileFaded;

    /// <summary>The target of the camera, and how far beside the line to it built things are open: 0 in films.</summary>
    public Vector4 Opening => new(followed, opensWay ? besideLine * width : 0);

    /// <summary>Whatever is nearer to the eye begins to vanish: 0 in films.</summary>
    public float Clearance => opensWay ? MathF.Min(mostClearance, clearShare * Length) : 0;

    /// <summary>The same for the player's target, which has to stay visible.</summary>
    public float ClearanceBeforeTarget => clearShareBeforeTarget * Clearance;

    public static bool IsBuilt(SceneObject thing) => thing.Layer == built;

    /// <summary>The transparency of a built thing inside the area, or 0 if it is outside. Below the line, the area reaches down to his feet.</summary>
    internal float Opens(in Bounds thing)
    {
        Bounds reachingUp = new(thing.Min, thing.Max + Vector3.UnitY * headHeight);
        return opensWay && reachingUp.IsCrossed(Eye, followed, MathF.Max(mostClearance, 1.5f * besideLine * width)) ? opened : 0;
    }

    /// <summary>True if what gives way only in part is more open than solid at this place.</summary>
    public static bool IsOpen(Camera camera, Vector3 place)
    {
        const float halfOpenAside = 1.1f, halfOpenAlong = 0.87f;

        if (!camera.opensWay || camera.keepsInSight.Alive() is not { } kept) return false;

        var (eye, head) = (camera.Object.Position, kept.Position + camera.sightOffset);
        Vector3 way = head - eye, from = place - eye;
        float along = Vector3.Dot(from, way) / way.LengthSquared(), passed = Math.Clamp(along, 0, 1);
        var aside = from - way * passed;
        if (aside.Y < 0) aside.Y = MathF.Min(0, aside.Y + camera.sightOffset.Y * passed); // his body is to be seen too
        return along < halfOpenAlong && aside.Length() < halfOpenAside * besideLine * camera.sightWidth;
    }

    /// <summary>True if smoke rises so near before the player that the chimney below it is open, or under the picture.</summary>
    internal bool HidesSmoke(in Bounds smoke) => Opens(smoke) > 0 && Vector3.Distance(smoke.Centre, Eye) < smokeShare * Length;

    /// <summary>More than 0 for a character that is so near that parts of him may have to vanish.</summary>
    internal float Clears(in Bounds character, float clearance) => Vector3.Distance(character.ClosestPoint(Eye), Eye) < clearance ? hardlyFaded : 0;

    /// <summary>Starts a new picture.</summary>
    /// <param name="target">Whom the player deals with: trees must not hide him either.</param>
    /// <param name="width">1 for the way to one person.</param>
    /// <param name="headHeight">How far the point that is followed is above his feet.</param>
    /// <param name="hasCut">The view comes from elsewhere, and trees have given way already.</param>
    internal void Look(Vector3 eye, Vector3 followed, Vector3? target, float width, float headHeight, bool opensWay, bool hasCut)
    {
        foreach (var (foot, last) in givingWay)
            if (last.At != now) givingWay.Remove(foot); // it is not visible any more

        if (Vector3.Distance(eye, followed) > mostDistance) followed = eye; // a film is showing something else
        Eye = eye;
        this.width = width;
        this.headHeight = MathF.Max(0, headHeight);
        Length = Vector3.Distance(eye, followed);
        this.followed = followed;
        this.opensWay = opensWay && Length > 0;
        this.target = target is { } place && Vector3.Distance(eye, place) < mostToTarget ? target : null;
        reach = this.target is { } end ? MathF.Max(Length, Vector3.Distance(eye, end)) : Length;
        (step, now) = (hasCut ? 1 : (float)(Time.SinceStart - now) / secondsToFade, Time.SinceStart);
    }

    /// <summary>The transparency of a tree in this picture, from 0 to 1.</summary>
    public float Hides(Mesh tree, Vector3 foot, float wide, float high)
    {
        bool gives = givingWay.TryGetValue(foot, out var last);
        if (gives && last.At == now) return last.Share;

        var shape = shapes[tree];
        float more = gives ? extraRoomWhileFaded : 0;
        bool isInWay = IsInWay(shape, foot, wide, high, followed, width, more) || target is { } end && IsInWay(shape, foot, wide, high, end, 1, more);
        if (!isInWay && !gives) return 0;

        float share = Math.Clamp(last.Share + (isInWay ? step : -step), 0, 1);
        if (share > 0) givingWay[foot] = (share, now);
        else givingWay.Remove(foot);
        return share;
    }

    /// <summary>A large tree covers as much of the picture from further away.</summary>
    static float RoomAroundEye(float crown) => MathF.Max(leastAroundEye, crown * roomPerCrown);

    bool IsInWay(TreeShape shape, Vector3 foot, float wide, float high, Vector3 seen, float width, float more)
    {
        float reach = Length == 0 ? 1 : MathF.Min(1, Length / usualLength);
        var ahead = ((seen - Eye) with { Y = 0 }).Normalised();
        for (int i = 0; i < looks; i++)
        {
            float along = shareOfLine * i / (looks - 1);
            var at = Vector3.Lerp(Eye, seen, along) - foot;
            float crown = shape.Radius((at.Y - MathF.Max(bodyHeight * along, belowEye * (1 - 3 * along)) - more) / high, (at.Y + more) / high) * wide;
            float free = MathF.Max(RoomAroundEye(crown) * (1 - 3 * along), roomAroundLine * width) * reach + more;
            float away = float.Hypot(at.X, at.Z), behind = away == 0 ? 0 : MathF.Max(0, -Vector3.Dot(at, ahead) / away);
            if (crown > 0 && away < crown + free * (1 - along * behind)) return true; // what begins behind him hides nothing
        }
        return false;
    }

    /// <summary>The radius of a tree at several heights.</summary>
    sealed class TreeShape
    {
        const int bands = 16;

        readonly float[] radii = new float[bands];
        readonly float bottom, top;

        public TreeShape(Mesh tree)
        {
            (bottom, top) = (tree.Bounds.Min.Y, tree.Bounds.Max.Y);
            for (int i = 0; i < tree.Triangles.Length; i++)
            {
                var (from, to) = (tree.Positions[tree.Triangles[i]], tree.Positions[tree.Triangles[i % 3 == 2 ? i - 2 : i + 1]]);
                for (int step = 0; step <= bands; step++)
                {
                    var corner = Vector3.Lerp(from, to, step / (float)bands);
                    ref float radius = ref radii[BandAt(corner.Y)];
                    radius = MathF.Max(radius, MathF.Sqrt(corner.X * corner.X + corner.Z * corner.Z));
                }
            }
        }

        /// <summary>The largest radius between two heights; 0 above and below the tree.</summary>
        public float Radius(float from, float to)
        {
            if (to < bottom || from > top) return 0;

            float widest = 0;
            for (int band = BandAt(from); band <= BandAt(to); band++) widest = MathF.Max(widest, radii[band]);
            return widest;
        }

        int BandAt(float height) => Math.Clamp((int)((height - bottom) / (top - bottom) * bands), 0, bands - 1);
    }
}
