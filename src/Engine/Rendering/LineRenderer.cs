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

    /// <summary>True if each repetition of the texture is a thing of its own, such as an arrow: it turns with the line, and a bend does not break it.</summary>
    public bool isRowOfThings;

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
        if (isRowOfThings)
        {
            for (float from = Flowed - textureLength; from < length; from += textureLength) DrawThing(from, length, view.Eye, into);
            return;
        }
        var (left, right) = Edge(0, way, length, view.Eye);
        for (int i = 1; i < points.Count; i++)
        {
            way += Vector3.Distance(points[i - 1], points[i]);
            var (nextLeft, nextRight) = Edge(i, way, length, view.Eye);
            into.Add(left, nextLeft, nextRight, right);
            (left, right) = (nextLeft, nextRight);
        }
    }

    float Flowed => (float)((Time.SinceStart - Inbetweens.SecondsBack) * flow % textureLength);

    /// <summary>
    /// It is straight seen from above, and follows the line up and down. In a bend that looks narrow it is smaller, or it would lie across its neighbours.
    /// </summary>
    void DrawThing(float from, float length, Vector3 eye, QuadList into)
    {
        const int slices = 4;
        const float smallest = 0.4f;

        float middle = from + textureLength / 2, reach = textureLength / 3;
        var at = PlaceAt(middle);
        var sight = (eye - at).Normalised();
        Vector3 before = AsSeen(at - PlaceAt(middle - textureLength)), after = AsSeen(PlaceAt(middle + textureLength) - at);
        float near = Math.Min(before.Length(), after.Length());
        float bend = Vector3.Dot(before, after) < 0 ? 1 : Vector3.Cross(before.Normalised(), after.Normalised()).Length();
        float size = Math.Clamp(near / Math.Max(bend * width, float.Epsilon), smallest, 1);
        var along = ((PlaceAt(middle + reach) - PlaceAt(middle - reach)) with { Y = 0 }).Normalised();
        var aside = Vector3.Cross(along, sight).Normalised() * size * width / 2;
        var (left, right) = Slice(0);
        for (int i = 1; i <= slices; i++)
        {
            var (nextLeft, nextRight) = Slice(i);
            into.Add(left, nextLeft, nextRight, right);
            (left, right) = (nextLeft, nextRight);
        }

        Vector3 AsSeen(Vector3 way) => way - Vector3.Dot(way, sight) * sight;

        (QuadVertex Left, QuadVertex Right) Slice(int i)
        {
            float u = i / (float)slices, way = middle + (u - 0.5f) * size * textureLength;
            var place = (at + along * (way - middle)) with { Y = PlaceAt(way).Y };
            Rgba colour = way < 0 || way > length ? default : colours.At(way / length);
            return (new(place - aside, new(u, 0), colour), new(place + aside, new(u, 1), colour));
        }
    }

    Vector3 PlaceAt(float way)
    {
        int i = 1;
        float part = Vector3.Distance(points[0], points[1]);
        while (way > part && i < points.Count - 1)
        {
            way -= part;
            i++;
            part = Vector3.Distance(points[i - 1], points[i]);
        }
        return Vector3.Lerp(InWorld(i - 1), InWorld(i), part > 0 ? Math.Clamp(way / part, 0, 1) : 0);
    }

    /// <summary>The two sides of the ribbon at a point.</summary>
    (QuadVertex Left, QuadVertex Right) Edge(int i, float way, float length, Vector3 eye)
    {
        var (at, along) = (InWorld(i), InWorld(Math.Min(i + 1, points.Count - 1)) - InWorld(Math.Max(i - 1, 0)));
        var aside = Vector3.Cross(along, eye - at).Normalised() * width / 2;
        Rgba colour = colours.At(length > 0 ? way / length : 0);
        float u = (way - Flowed) / textureLength;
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
