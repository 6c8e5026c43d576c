/*
 * Builds a sheet that stands along the middle of the back. The first loop finds the foot, weights
 * and height of each column; Corner then turns a column and a row into a vertex, and the last
 * loops join these into panels. One face is made, and AddBoth mirrors it into the other.
 */
namespace Modeller.Creatures;

/// <summary>A sail of skin between tall spines.</summary>
static class Sail
{
    /// <summary>
    /// Shares of a column's height. Four rows bound three bands, one for each of the colours below.
    /// </summary>
    static readonly float[] rows = [0, .38f, .78f, 1];

    /// <summary>"sail columns z0 z1 height t=thickness skew= lean="</summary>
    public static void Add(Sculpture sculpture, Line line)
    {
        var anatomy = sculpture.Anatomy;
        int columns = sculpture.Coarse ? 6 : (int)line.Number(0);
        float z0 = line.Number(1), z1 = line.Number(2), full = line.Number(3) * anatomy.Growth.Crest, thickness = line.Number("t", .06f);
        var feet = new Vector3[columns + 1];
        var weights = new Weights[columns + 1];
        float[] height = new float[columns + 1];
        for (int i = 0; i <= columns; i++)
        {
            float along = i / (float)columns, z = float.Lerp(z0, z1, along);
            // The foot is sunk by .12 and the height is .1 at both ends, so there the sail
            // disappears into the back.
            feet[i] = new(0, anatomy.Body.Top(0, z) - .12f, z);
            weights[i] = anatomy.WeightsAt(anatomy.Body, feet[i]);
            // At the far end rounding can make the sine slightly negative, and its power would
            // then not be a number.
            float bow = MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Pow(along, line.Number("skew", .85f)))), .62f);
            height[i] = full * bow * (i % 2 == 0 ? 1 : .93f) + .1f;
        }

        Vertex Corner(int column, int row)
        {
            // Even columns are the spines, thicker and a little taller than the skin between. Each
            // narrows to a fifth at the top: .09 becomes .018.
            float up = rows[row] * height[column], half = thickness * (1 - rows[row] * .8f) * (column % 2 == 0 ? 1.5f : .6f);
            return Sculpture.Corner(feet[column] + new Vector3(half, up, -up * line.Number("lean", .06f)), weights[column], .1f, row == 0 ? .8f : 1);
        }

        Paint[] colours = [anatomy.Palette["side"], anatomy.Palette["sail"], anatomy.Palette["edge"]];
        for (int i = 0; i < columns; i++)
            for (int row = 0; row < 3; row++)
            {
                var paint = colours[row].Toward(anatomy.Palette["mark"].Colour, i % 2 == 0 && row < 2 ? .22f : 0);
                sculpture.AddBoth(Corner(i, row), Corner(i + 1, row), Corner(i + 1, row + 1), paint);
                sculpture.AddBoth(Corner(i, row), Corner(i + 1, row + 1), Corner(i, row + 1), paint);
            }
    }
}
