/*
 * Sums weighted squared distances from planes as the coefficients of one quadratic function, so
 * evaluating a point costs the same however many planes went in. AddPlane and + gather, Error
 * evaluates, and TryBest solves for the minimum.
 */
namespace Modeller;

/// <summary>Measures the error of a point as the sum of its squared distances from planes.</summary>
struct Quadric
{
    double xx, xy, xz, xd, yy, yz, yd, zz, zd, dd, weight;

    public readonly double Weight => weight;

    /// <summary>
    /// The plane is where dot(normal, p) + distance = 0; the normal needs length 1 for Error to
    /// give true squared distances, each times its share.
    /// </summary>
    public void AddPlane(Vector3 normal, double distance, double share)
    {
        double x = normal.X, y = normal.Y, z = normal.Z;
        xx += share * x * x; xy += share * x * y; xz += share * x * z; xd += share * x * distance;
        yy += share * y * y; yz += share * y * z; yd += share * y * distance;
        zz += share * z * z; zd += share * z * distance; dd += share * distance * distance;
        weight += share;
    }

    public static Quadric operator +(Quadric a, Quadric b) => new()
    {
        xx = a.xx + b.xx, xy = a.xy + b.xy, xz = a.xz + b.xz, xd = a.xd + b.xd, yy = a.yy + b.yy, yz = a.yz + b.yz,
        yd = a.yd + b.yd, zz = a.zz + b.zz, zd = a.zd + b.zd, dd = a.dd + b.dd, weight = a.weight + b.weight,
    };

    /// <summary>
    /// Rounding can push a sum near zero slightly below it, hence the lower limit.
    /// </summary>
    public readonly double Error(Vector3 p) =>
        Math.Max(0, xx * p.X * p.X + yy * p.Y * p.Y + zz * p.Z * p.Z + dd
            + 2 * (xy * p.X * p.Y + xz * p.X * p.Z + xd * p.X + yz * p.Y * p.Z + yd * p.Y + zd * p.Z));

    /// <summary>The point with the smallest error, if the planes agree on one.</summary>
    public readonly bool TryBest(out Vector3 best)
    {
        double a = yy * zz - yz * yz, b = xz * yz - xy * zz, c = xy * yz - xz * yy, determinant = xx * a + xy * b + xz * c;
        best = default;
        // The determinant grows with the cube of the weight, so the limit does too. Parallel
        // planes give 0: no single point is best.
        if (Math.Abs(determinant) < 1e-6 * Math.Pow(weight, 3)) return false;

        double x = -xd, y = -yd, z = -zd;
        best = new(
            (float)((a * x + b * y + c * z) / determinant),
            (float)((b * x + (xx * zz - xz * xz) * y + (xy * xz - xx * yz) * z) / determinant),
            (float)((c * x + (xy * xz - xx * yz) * y + (xx * yy - xy * xy) * z) / determinant));
        return true;
    }
}
