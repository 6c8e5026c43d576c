using System.Numerics;

namespace Engine;

/// <summary>A ribbon through points that always faces the camera: a path to follow, a throw's arc, a beam.</summary>
public sealed class LineRenderer : Renderer
{
    public List<Vector3> points = [];
    public float width = 0.2f;
    public Gradient colours = Gradient.Between(Colour.White, Colour.White);

    /// <summary>Otherwise they move with the object.</summary>
    public bool pointsAreInWorld = true;

    /// <summary>How many units of the line one length of the texture covers.</summary>
    public float textureLength = 1;

    public int PointCount
    {
        get => points.Count;
        set => System.Runtime.InteropServices.CollectionsMarshal.SetCount(points, value);
    }

    public void SetPoint(int index, Vector3 to) => points[index] = to;

    public void SetPoints(ReadOnlySpan<Vector3> to)
    {
        points.Clear();
        points.AddRange(to);
    }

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
}
