using System.Collections.Immutable;

namespace Engine;

// The gradients, which are selected by a hash.
public static partial class Noise
{
    const int CellDirections = 256;

    /// <summary>Repeated rotations by this angle distribute points evenly.</summary>
    const double GoldenAngle = 2.399963229728653;

    readonly record struct Float2(float x, float y)
    {
        public Float2 Toward(Float2 other, float t) => new(Lerp(x, other.x, t), Lerp(y, other.y, t));
    }

    readonly record struct Float3(float x, float y, float z)
    {
        public Float3 Toward(Float3 other, float t) => new(Lerp(x, other.x, t), Lerp(y, other.y, t), Lerp(z, other.z, t));
    }

    static readonly ImmutableArray<Float2> GRAD_2D = [new(-1, -1), new(1, -1), new(-1, 1), new(1, 1), new(0, -1), new(-1, 0), new(0, 1), new(1, 0)];

    /// <summary>The directions to the twelve edges of a cube. Four are repeated to get sixteen.</summary>
    static readonly ImmutableArray<Float3> GRAD_3D =
    [
        new(1, 1, 0), new(-1, 1, 0), new(1, -1, 0), new(-1, -1, 0),
        new(1, 0, 1), new(-1, 0, 1), new(1, 0, -1), new(-1, 0, -1),
        new(0, 1, 1), new(0, -1, 1), new(0, 1, -1), new(0, -1, -1),
        new(1, 1, 0), new(0, -1, 1), new(-1, 1, 0), new(0, -1, -1),
    ];

    static readonly ImmutableArray<Float2> CELL_2D =
    [
        new(-0.2700222f, -0.9628501f), new(0.38630927f, -0.9223693f), new(0.04444859f, -0.9990117f), new(-0.59925234f, -0.80056024f),
        .. AroundCircle(CellDirections - 5),
        new(-0.77348804f, -0.632804f),
    ];

    static readonly ImmutableArray<Float3> CELL_3D =
    [
        new(-0.7292737f, -0.66184396f, 0.17355819f), new(0.7902921f, -0.5480887f, -0.2739291f), new(0.7217579f, 0.62262124f, -0.3023381f),
        .. AroundSphere(CellDirections - 4),
        new(0.44844192f, -0.84528923f, 0.29049253f),
    ];

    static IEnumerable<Float2> AroundCircle(int count) =>
        Enumerable.Range(0, count).Select(i => new Float2((float)Math.Cos(i * GoldenAngle), (float)Math.Sin(i * GoldenAngle)));

    /// <summary>Points on a spiral from pole to pole.</summary>
    static IEnumerable<Float3> AroundSphere(int count) => AroundCircle(count).Select((around, i) =>
    {
        float height = 1 - (2 * i + 1f) / count, radius = MathF.Sqrt(1 - height * height);
        return new Float3(around.x * radius, height, around.y * radius);
    });
}
