using System.Numerics;

namespace Engine;

/// <summary>The shape of a particle that stands over somebody like a bell of thin glass: clear in its middle, and bright where one looks along it.</summary>
static class Dome
{
    const int around = 36, levels = 10;
    const float faint = 0.03f, inside = 0.2f; // the share of its light that one sees across it, and from within
    const float lowest = -0.35f; // below its middle, so that it reaches the ground on slopes too

    /// <param name="shape">Turns and stretches a dome with that radius.</param>
    public static void Add(QuadList into, Vector3 middle, float radius, in Matrix4x4 shape, Colour colour, Vector3 eye)
    {
        Span<QuadVertex> below = stackalloc QuadVertex[around + 1], above = stackalloc QuadVertex[around + 1];
        for (int level = 0; level <= levels; level++)
        {
            var (up, aside) = MathF.SinCos(Numbers.Lerp(lowest, MathF.PI / 2, (float)level / levels));
            for (int side = 0; side <= around; side++)
            {
                var (sine, cosine) = MathF.SinCos(MathF.Tau * side / around);
                var place = middle + Vector3.TransformNormal(new Vector3(sine * aside, up, cosine * aside) * radius, shape);
                Vector3 along = Vector3.TransformNormal(new(cosine, 0, -sine), shape), rising = Vector3.TransformNormal(new(-sine * up, aside, -cosine * up), shape);
                float across = Vector3.Dot(Vector3.Cross(along, rising).Normalised(), (eye - place).Normalised());
                float seen = (faint + (1 - faint) * MathF.Pow(1 - MathF.Abs(across), 4)) * (across < 0 ? inside : 1);
                above[side] = new(place, new(0.5f, 0.5f), colour with { A = colour.A * seen });
                if (level > 0 && side > 0) into.Add(below[side - 1], below[side], above[side], above[side - 1]);
            }
            above.CopyTo(below);
        }
    }
}
