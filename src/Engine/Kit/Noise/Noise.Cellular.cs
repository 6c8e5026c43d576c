/*
 * Voronoi2D sums octaves of cellular noise and picks a helper by type. SingleCellular looks for
 * the one nearest point, while SingleCellular2Edge compares two of the four nearest. Both search
 * the 3 by 3 grid points around the place and measure with DistanceToCell, which moves each point
 * by JitterOf. Which two are compared is shared state that SetCellularDistance2Indicies changes
 * and each sample reads, so it must be set before sampling.
 */
namespace Engine;

// Cellular noise: every point of the grid has a random point nearby, and each place belongs to the nearest of them, as in dried mud.
public static partial class Noise
{
    /// <summary>
    /// The highest rank that can be compared. The list in SingleCellular2Edge needs one more entry
    /// than this.
    /// </summary>
    const int CELLULAR_INDEX_MAX = 3;
    /// <summary>
    /// farAway is the start value of the searches for a minimum, to be replaced by real distances.
    /// </summary>
    const float cellularJitter = 0.45f, farAway = 999999;

    /// <summary>
    /// By default the nearest point is compared with the second nearest.
    /// </summary>
    static readonly PerGame<(int Near, int Far)> cellularDistanceIndices = new(() => (0, 1), lasting: true);

    /// <summary>Selects which two of the four nearest points are compared. 0 is the nearest.</summary>
    public static void SetCellularDistance2Indicies(int cellularDistanceIndex0, int cellularDistanceIndex1)
    {
        int one = Math.Clamp(cellularDistanceIndex0, 0, CELLULAR_INDEX_MAX), other = Math.Clamp(cellularDistanceIndex1, 0, CELLULAR_INDEX_MAX);
        // Sorted, because SingleCellular2Edge fills its list just up to Far. The arguments 5 and 1
        // are stored as (1, 3).
        cellularDistanceIndices.Value = (Math.Min(one, other), Math.Max(one, other));
    }

    /// <summary>The gain comes before the lacunarity here, and all octaves share one seed.</summary>
    public static float Voronoi2D(
        float x, float y, float amplitude, float frequency, int octaves, float gain, float lacunarity, int seed, FractalType fractalType, VoronoiType type,
            VoronoiDistance distance)
    {
        float sum = 0;
        (x, y) = (x * frequency, y * frequency);
        for (int octave = 0; octave < octaves; octave++)
        {
            // These three types need just the nearest point; the others compare two.
            float n = type is VoronoiType.CellValue or VoronoiType.NoiseLookup or VoronoiType.Distance
                ? SingleCellular(x, y, seed, type, distance)
                : SingleCellular2Edge(x, y, seed, type, distance);
            // The switch binds more tightly than the product, so the amplitude scales its result.
            // Billow and RigidMulti fold n at 0.5: 0.9 gives 0.8 and 0.2.
            sum += amplitude * fractalType switch
            {
                FractalType.FBM => n,
                FractalType.Billow => MathF.Abs(2 * n - 1),
                FractalType.RigidMulti => 1 - MathF.Abs(2 * n - 1),
                _ => 0,
            };
            (x, y, amplitude) = (x * lacunarity, y * lacunarity, amplitude * gain);
        }
        return sum;
    }

    static float SingleCellular(float x, float y, int seed, VoronoiType returnType, VoronoiDistance distanceType)
    {
        const float LookupFrequency = 0.01f;
        int xr = FastRound(x), yr = FastRound(y), xc = 0, yc = 0;
        float best = farAway;
        for (int xi = xr - 1; xi <= xr + 1; xi++)
            for (int yi = yr - 1; yi <= yr + 1; yi++)
            {
                float distance = DistanceToCell(x, y, seed, xi, yi, distanceType);
                // With equal distances the point found first wins. Its grid position is kept,
                // because the results below depend on the cell.
                if (distance < best) (best, xc, yc) = (distance, xi, yi);
            }

        var jitter = JitterOf(seed, xc, yc);
        // CellValue is constant within a cell. NoiseLookup reads smooth noise at the cell's point,
        // so neighbouring cells get similar values; its seed is 1, whatever the caller's seed.
        return returnType switch
        {
            VoronoiType.CellValue => 0.5f + 0.5f * ValCoord2D(seed, xc, yc),
            VoronoiType.NoiseLookup =>
                0.5f + 0.5f * SinglePerlin2D(1, (xc + jitter.x) * LookupFrequency, (yc + jitter.y) * LookupFrequency, NoiseQuality.Medium),
            VoronoiType.Distance => best,
            _ => 0,
        };
    }

    static float SingleCellular2Edge(float x, float y, int seed, VoronoiType returnType, VoronoiDistance distanceType)
    {
        int xr = FastRound(x), yr = FastRound(y);
        var compared = cellularDistanceIndices.Value;
        Span<float> nearest = [farAway, farAway, farAway, farAway];
        for (int xi = xr - 1; xi <= xr + 1; xi++)
            for (int yi = yr - 1; yi <= yr + 1; yi++)
            {
                // Inserts the distance into the sorted list.
                float distance = DistanceToCell(x, y, seed, xi, yi, distanceType);
                // Runs from the back, so that nearest[i - 1] still holds its old value. With [1,
                // 4] and a distance of 2, the second entry becomes max(min(4, 2), 1) = 2 and the
                // first stays 1.
                for (int i = compared.Far; i > 0; i--) nearest[i] = MathF.Max(MathF.Min(nearest[i], distance), nearest[i - 1]);
                nearest[0] = MathF.Min(nearest[0], distance);
            }

        float near = nearest[compared.Near], far = nearest[compared.Far];
        // As near is at most far, Sub is never negative. It reaches 0 where both points are
        // equally far, which draws the borders of the cells.
        return returnType switch
        {
            VoronoiType.Distance2 => far,
            VoronoiType.Distance2Add => far + near,
            VoronoiType.Distance2Sub => far - near,
            VoronoiType.Distance2Mul => far * near,
            VoronoiType.Distance2Div => near / far,
            _ => 0,
        };
    }

    static float DistanceToCell(float x, float y, int seed, int xi, int yi, VoronoiDistance distanceType)
    {
        var jitter = JitterOf(seed, xi, yi);
        // Without a root the order of the distances stays the same. For dx = 0.3 and dy = 0.4,
        // Manhattan gives 0.7, Natural 0.95 and the default 0.25.
        float dx = xi - x + jitter.x, dy = yi - y + jitter.y, alongAxes = MathF.Abs(dx) + MathF.Abs(dy), squared = dx * dx + dy * dy;
        return distanceType switch
        {
            VoronoiDistance.Manhattan => alongAxes,
            VoronoiDistance.Natural => alongAxes + squared,
            _ => squared,
        };
    }

    /// <summary>
    /// SingleCellular calls this again for the winning point and relies on getting the same offset
    /// for the same arguments.
    /// </summary>
    static Float2 JitterOf(int seed, int x, int y)
    {
        var direction = DirectionAt(seed, x, y);
        return new(direction.x * cellularJitter, direction.y * cellularJitter);
    }
}
