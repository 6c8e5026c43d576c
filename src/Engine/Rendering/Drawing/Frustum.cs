/*
 * Culls spheres and boxes against six planes taken from a combined matrix, their normals pointing
 * inwards. A shape is rejected once it lies wholly behind one plane, so one outside near a corner
 * can still pass.
 */
using System.Numerics;

namespace Engine;

/// <summary>The volume that a camera sees, as six planes.</summary>
public readonly struct Frustum
{
    readonly Vector4 left, right, bottom, top, near, far;

    /// <summary>Takes the product of the view and projection matrices.</summary>
    public Frustum(in Matrix4x4 m)
    {
        // A point is a row vector, so its dot product with a column gives one clip coordinate.
        // Inside means -w < x < w, hence w + x and w - x.
        var (x, y, z, w) = (Column(m.M11, m.M21, m.M31, m.M41), Column(m.M12, m.M22, m.M32, m.M42), Column(m.M13, m.M23, m.M33, m.M43),
            Column(m.M14, m.M24, m.M34, m.M44));
        (left, right, bottom, top, near, far) = (Plane(w + x), Plane(w - x), Plane(w + y), Plane(w - y), Plane(w + z), Plane(w - z));
    }

    public bool Sees(Vector3 centre, float radius)
    {
        var point = new Vector4(centre, 1);
        return Vector4.Dot(near, point) > -radius && Vector4.Dot(far, point) > -radius && SeesAtAnyDistance(centre, radius);
    }

    /// <summary>For what is drawn even beyond the camera's far end.</summary>
    public bool SeesAtAnyDistance(Vector3 centre, float radius)
    {
        var point = new Vector4(centre, 1);
        return Vector4.Dot(left, point) > -radius && Vector4.Dot(right, point) > -radius
            && Vector4.Dot(bottom, point) > -radius && Vector4.Dot(top, point) > -radius;
    }

    public bool Sees(in Bounds box)
    {
        var (centre, half) = (box.Centre, box.Size / 2);
        return Reaches(left, centre, half) && Reaches(right, centre, half) && Reaches(near, centre, half)
            && Reaches(far, centre, half) && Reaches(bottom, centre, half) && Reaches(top, centre, half);
    }

    static bool Reaches(Vector4 plane, Vector3 centre, Vector3 half)
    {
        var normal = new Vector3(plane.X, plane.Y, plane.Z);
        // With normal (0.6, 0.8, 0) and half (1, 2, 1), the centre may lie just under 0.6 + 1.6 =
        // 2.2 behind the plane.
        return Vector3.Dot(normal, centre) + plane.W > -Vector3.Dot(Vector3.Abs(normal), half);
    }

    static Vector4 Column(float x, float y, float z, float w) => new(x, y, z, w);

    /// <summary>
    /// W is divided too, so that dot products are distances comparable with a radius.
    /// </summary>
    static Vector4 Plane(Vector4 p) => p / new Vector3(p.X, p.Y, p.Z).Length();
}
