using System.Numerics;

namespace Engine;

/// <summary>The shape of a particle that stands over somebody like a bell of thin glass: clear in its middle, and bright where one looks along it.</summary>
static class Dome
{
    const int around = 24, levels = 7;
    const float faint = 0.16f, lowest = -0.35f; // below its middle, so that it reaches the ground on slopes too

    public static void Add(QuadList into, Vector3 middle, float radius, Colour colour, Vector3 eye)
    {
        for (int level = 0; level < levels; level++)
            for (int side = 0; side < around; side++)
                into.Add(Corner(side, level), Corner(side + 1, level), Corner(side + 1, level + 1), Corner(side, level + 1));

        QuadVertex Corner(int side, int level)
        {
            var (sine, cosine) = MathF.SinCos(MathF.Tau * side / around);
            var (up, aside) = MathF.SinCos(Numbers.Lerp(lowest, MathF.PI / 2, (float)level / levels));
            var normal = new Vector3(sine * aside, up, cosine * aside);
            var place = middle + normal * radius;
            float across = MathF.Abs(Vector3.Dot(normal, (eye - place).Normalised())), seen = faint + (1 - faint) * MathF.Pow(1 - across, 2);
            return new(place, new(0.5f, 0.5f), colour with { A = colour.A * seen });
        }
    }
}
