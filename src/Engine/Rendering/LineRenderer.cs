using System.Numerics;

namespace Engine;

/// <summary>A ribbon through points that always faces the camera, such as a path or a beam.</summary>
public sealed partial class LineRenderer : Renderer, IDrawsQuads
{
    public List<Vector3> points = [];
    public float width = 0.2f;
    public Gradient colours = Gradient.Between(Colour.White, Colour.White);

    /// <summary>If it is false, the points are relative to the object.</summary>
    public bool pointsAreInWorld = true;

    /// <summary>The length of the line that one repetition of the texture covers.</summary>
    public float textureLength = 1;

    /// <summary>The speed at which the texture moves along the line, in units per second.</summary>
    public float flow;

    /// <summary>The points after the last two steps.</summary>
    List<Vector3> pointsBefore = [], pointsAfter = [];

    public int PointCount
    {
        get => points.Count;
        set => System.Runtime.InteropServices.CollectionsMarshal.SetCount(points, value);
    }

    public void SetPoint(int index, Vector3 to) => points[index] = to;

    internal void KeepPoints()
    {
        (pointsBefore, pointsAfter) = (pointsAfter, pointsBefore);
        pointsAfter.Clear();
        pointsAfter.AddRange(points);
    }

    internal override Material UsualMaterial => Material.UsualFlat;

    public override Bounds Bounds
    {
        get
        {
            if (points.Count == 0) return new Bounds(Object.Position, Object.Position);

            var box = Bounds.Of(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(points));
            box = Bounds.Around(box.Centre, box.Size + new Vector3(width));
            return pointsAreInWorld ? box : box.Through(Object.ToWorld);
        }
    }

    void IDrawsQuads.Draw(CameraView view, QuadList into)
    {
        if (points.Count < 2) return;

        float length = 0, way = 0;
        for (int i = 1; i < points.Count; i++) length += Vector3.Distance(points[i - 1], points[i]);
        var (left, right) = Edge(0, way, length, view.Eye);
        for (int i = 1; i < points.Count; i++)
        {
            way += Vector3.Distance(points[i - 1], points[i]);
            var (nextLeft, nextRight) = Edge(i, way, length, view.Eye);
            into.Add(left, nextLeft, nextRight, right);
            (left, right) = (nextLeft, nextRight);
        }
    }

    /// <summary>The two sides of the ribbon at a point.</summary>
    (QuadVertex Left, QuadVertex Right) Edge(int i, float way, float length, Vector3 eye)
    {
        var (at, along) = (InWorld(i), InWorld(Math.Min(i + 1, points.Count - 1)) - InWorld(Math.Max(i - 1, 0)));
        var aside = Vector3.Cross(along, eye - at).Normalised() * width / 2;
        Rgba colour = colours.At(length > 0 ? way / length : 0);
        float flowed = (float)((Time.SinceStart - Inbetweens.SecondsBack) * flow % textureLength), u = (way - flowed) / textureLength;
        return (new(at - aside, new(u, 0), colour), new(at + aside, new(u, 1), colour));
    }

    Vector3 InWorld(int i)
    {
        const float farthestWay = 1; // a point that goes further belongs to another line
        var point = points[i];
        if (Inbetweens.Share < 1 && !Inbetweens.HasJustCome(Object) && pointsBefore.Count == points.Count && Vector3.Distance(pointsBefore[i], point) < farthestWay)
            point = Vector3.Lerp(pointsBefore[i], point, Inbetweens.Share);
        return pointsAreInWorld ? point : Object.PointToWorld(point);
    }
}
