/*
 * Holds the fixed directions that the noise picks by masking a hash, which is why the length of
 * each table has to be a power of two.
 */
using System.Collections.Immutable;

namespace Engine;

// The gradients, which are selected by a hash.
public static partial class Noise
{
    const int cellDirections = 256;

    /// <summary>Repeated rotations by this angle distribute points evenly.</summary>
    const double goldenAngle = 2.399963229728653;

    readonly record struct Float2(float x, float y)
    {
        /// <summary>
        /// The result is not brought back to unit length: halfway from (1, 0) to (0, 1) is (0.5,
        /// 0.5).
        /// </summary>
        public Float2 Toward(Float2 other, float t) => new(Lerp(x, other.x, t), Lerp(y, other.y, t));
    }

    static readonly ImmutableArray<Float2> GRAD_2D = [new(-1, -1), new(1, -1), new(-1, 1), new(1, 1), new(0, -1), new(-1, 0), new(0, 1), new(1, 0)];

    /// <summary>
    /// 4 + 251 + 1 entries make up the 256 that the mask can reach.
    /// </summary>
    static readonly ImmutableArray<Float2> CELL_2D =
    [
        new(-0.2700222f, -0.9628501f), new(0.38630927f, -0.9223693f), new(0.04444859f, -0.9990117f), new(-0.59925234f, -0.80056024f),
        .. AroundCircle(cellDirections - 5),
        new(-0.77348804f, -0.632804f),
    ];

    static IEnumerable<Float2> AroundCircle(int count) =>
        Enumerable.Range(0, count).Select(i => new Float2((float)Math.Cos(i * goldenAngle), (float)Math.Sin(i * goldenAngle)));
}
