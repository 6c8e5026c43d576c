/*
 * GetSimplex scales the coordinates by the frequency and passes them to SingleSimplex for two,
 * three or four dimensions. Each version skews the place to find its grid cell, then unskews to
 * get the offsets from the cell's first corner. Comparing these offsets tells which corners
 * surround the place: three, four or five. For each corner, Falloff weights a gradient chosen by
 * hash, and a constant factor scales the sum.
 */
namespace Engine;

// Simplex noise: the grid consists of triangles, or their equivalent in more dimensions. Each corner of the triangle around a point
// contributes its gradient, less with more distance. The corners are found by a step along each axis, starting with the largest offset.
public static partial class Noise
{
    // F is for skewing, G for the inverse.
    const float F2 = 0.5f, G2 = 0.25f, F3 = 1f / 3, G3 = 1f / 6, G33 = -0.5f, F4 = 0.309017f, G4 = 0.1381966f;

    public static float GetSimplex(float x, float y, float frequency, int seed) => SingleSimplex(seed, x * frequency, y * frequency);
    public static float GetSimplex(float x, float y, float z, float frequency, int seed) => SingleSimplex(seed, x * frequency, y * frequency, z * frequency);

    public static float GetSimplex(float x, float y, float z, float w, float frequency, int seed) =>
        SingleSimplex(seed, x * frequency, y * frequency, z * frequency, w * frequency);

    static float SingleSimplex(int seed, float x, float y)
    {
        float skew = (x + y) * F2;
        int i = FastFloor(x + skew), j = FastFloor(y + skew);
        // Skewing doubles the sum of the coordinates, so a quarter of i + j is the amount to take
        // back.
        float unskew = (i + j) * G2, x0 = x - (i - unskew), y0 = y - (j - unskew);
        // Steps along the axis with the larger offset first: (0.3, 0.1) leads to the corner (1,
        // 0). A tie goes to y.
        int xFirst = OneIf(x0 > y0);
        // F2 is passed here as twice G2, the shift after two steps.
        return 50 * (Corner(0, 0, 0) + Corner(xFirst, 1 - xFirst, G2) + Corner(1, 1, F2));

        float Corner(int di, int dj, float back)
        {
            // A step along a skewed axis is shorter than 1 in real coordinates, so G2 is added
            // back for each step taken.
            float xd = x0 - di + back, yd = y0 - dj + back;
            return Falloff(0.5f - xd * xd - yd * yd) * GradCoord2D(seed, i + di, j + dj, xd, yd);
        }
    }

    static float SingleSimplex(int seed, float x, float y, float z)
    {
        float skew = (x + y + z) * F3;
        int i = FastFloor(x + skew), j = FastFloor(y + skew), k = FastFloor(z + skew);
        float unskew = (i + j + k) * G3, x0 = x - (i - unskew), y0 = y - (j - unskew), z0 = z - (k - unskew);
        // A rank counts the other offsets that an axis beats. Pairing >= with > gives ties one
        // winner, so the ranks stay 0, 1 and 2: the offsets (0.2, 0.5, 0.1) get 1, 2 and 0.
        int rankX = OneIf(x0 >= y0) + OneIf(x0 >= z0), rankY = OneIf(y0 > x0) + OneIf(y0 >= z0), rankZ = 3 - rankX - rankY;
        // As above, F3 equals two steps of G3. G33 is three steps less the 1 of the last corner: 3
        // / 6 - 1.
        return 32 * (Corner(0, 0, 0, x0, y0, z0) + Between(2, G3) + Between(1, F3) + Corner(1, 1, 1, x0 + G33, y0 + G33, z0 + G33));

        float Between(int rank, float back)
        {
            // For the ranks 1, 2, 0, rank 2 gives the corner (0, 1, 0) and rank 1 gives (1, 1, 0).
            int di = OneIf(rankX >= rank), dj = OneIf(rankY >= rank), dk = OneIf(rankZ >= rank);
            return Corner(di, dj, dk, x0 - di + back, y0 - dj + back, z0 - dk + back);
        }

        float Corner(int di, int dj, int dk, float xd, float yd, float zd) =>
            Falloff(0.6f - xd * xd - yd * yd - zd * zd) * GradCoord3D(seed, i + di, j + dj, k + dk, xd, yd, zd);
    }

    static float SingleSimplex(int seed, float x, float y, float z, float w)
    {
        float skew = (x + y + z + w) * F4;
        int i = FastFloor(x + skew), j = FastFloor(y + skew), k = FastFloor(z + skew), l = FastFloor(w + skew);
        float unskew = (i + j + k + l) * G4, x0 = x - (i - unskew), y0 = y - (j - unskew), z0 = z - (k - unskew), w0 = w - (l - unskew);
        // Each pair is compared with > on one side and >= on the other, so ties go to the later
        // axis. The ranks are then 0 to 3 and sum to 6.
        int rankX = OneIf(x0 > y0) + OneIf(x0 > z0) + OneIf(x0 > w0);
        int rankY = OneIf(y0 >= x0) + OneIf(y0 > z0) + OneIf(y0 > w0);
        int rankZ = OneIf(z0 >= x0) + OneIf(z0 >= y0) + OneIf(z0 > w0);
        int rankW = 6 - rankX - rankY - rankZ;

        float sum = 0;
        for (int corner = 0; corner <= 4; corner++)
        {
            // The limit falls from 4 to 0, so the first corner takes no step, the last takes all
            // four, and each one between adds the axis of the next lower rank.
            int di = OneIf(rankX >= 4 - corner), dj = OneIf(rankY >= 4 - corner), dk = OneIf(rankZ >= 4 - corner), dl = OneIf(rankW >= 4 - corner);
            float back = corner * G4, xd = x0 - di + back, yd = y0 - dj + back, zd = z0 - dk + back, wd = w0 - dl + back;
            sum += Falloff(0.6f - xd * xd - yd * yd - zd * zd - wd * wd) * GradCoord4D(seed, i + di, j + dj, k + dk, l + dl, xd, yd, zd, wd);
        }
        return 27 * sum;
    }

    /// <summary>Two bits of the hash choose three of the axes, three more bits their signs.</summary>
    static float GradCoord4D(int seed, int x, int y, int z, int w, float xd, float yd, float zd, float wd)
    {
        int hash = Hash4D(seed, x, y, z, w) & 31;
        var (a, b, c) = (hash >> 3) switch
        {
            1 => (wd, xd, yd),
            2 => (zd, wd, xd),
            _ => (yd, zd, wd),
        };
        // The hash 13 is 01 101 in bits: 01 chooses w, x and y, and 101 gives wd - xd + yd.
        return ((hash & 4) != 0 ? a : -a) + ((hash & 2) != 0 ? b : -b) + ((hash & 1) != 0 ? c : -c);
    }

    /// <summary>
    /// The fourth power fades smoothly to 0 at the edge of a corner's reach. Beyond it the argument
    /// is negative, and the even power would grow again without the check.
    /// </summary>
    static float Falloff(float nearness) => nearness < 0 ? 0 : nearness * nearness * (nearness * nearness);

    /// <summary>
    /// C# has no cast from bool to int, and the ranks and corner steps are sums of such tests.
    /// </summary>
    static int OneIf(bool holds) => holds ? 1 : 0;
}
