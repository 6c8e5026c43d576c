/*
 * Turns the trees of a terrain into rounded obstacles and finds those near a box without testing
 * every tree. The constructor counts the trunks per square, sums the counts into range ends and
 * fills one array grouped by square. AddPieces then walks the rows of squares around the box and
 * tests the trunks in them.
 */
using System.Numerics;

namespace Engine;

/// <summary>The trunks of an area's trees as obstacles, sorted by squares of ground.</summary>
sealed class Trunks
{
    public static readonly Shared<(TerrainData Land, int Version), Trunks> Of = new(static of => new Trunks(of.Land));

    const float square = 16;

    readonly record struct Trunk(Vector3 Foot, float Radius, float Height)
    {
        public Bounds Bounds => new(Foot - new Vector3(Radius, 0, Radius), Foot + new Vector3(Radius, Height, Radius));
    }

    readonly Trunk[] trunks;
    readonly int[] ends; // the end of each square's range in the array of trunks
    readonly int across, along;
    readonly float widest;

    public float Top { get; }

    Trunks(TerrainData data)
    {
        (across, along) = ((int)MathF.Ceiling(data.Size.X / square), (int)MathF.Ceiling(data.Size.Z / square));
        ends = new int[across * along];
        List<Trunk> unsorted = [];
        foreach (var tree in data.Trees)
        {
            var kind = data.TreePrototypes[tree.Prototype];
            if (kind.TrunkRadius <= 0) continue;

            var trunk = new Trunk(tree.Position, kind.TrunkRadius * tree.Width, kind.TrunkHeight * tree.Height);
            unsorted.Add(trunk);
            ends[SquareOf(trunk.Foot)]++;
            widest = MathF.Max(widest, trunk.Radius);
            Top = MathF.Max(Top, trunk.Bounds.Max.Y);
        }
        // Running sums turn counts into range ends: 2, 0, 3 become 2, 2, 5, so the middle square
        // is empty.
        for (int i = 1; i < ends.Length; i++) ends[i] += ends[i - 1];

        trunks = new Trunk[unsorted.Count];
        int[] free = [.. ends];
        // Fills each range backwards from its end, on a copy, because AddPieces still needs the
        // ends.
        foreach (var trunk in unsorted) trunks[--free[SquareOf(trunk.Foot)]] = trunk;
    }

    /// <summary>The box and the point are relative to the terrain's corner.</summary>
    public void AddPieces(List<Piece> to, in Bounds near, Vector3 seenFrom)
    {
        if (trunks.Length == 0) return;

        // A trunk is listed only under the square of its foot, so the search widens by the largest
        // radius to find trunks reaching in from neighbouring squares.
        int left = Column(near.Min.X - widest), right = Column(near.Max.X + widest);
        for (int row = Row(near.Min.Z - widest); row <= Row(near.Max.Z + widest); row++)
        {
            int first = row * across + left;
            for (int i = first == 0 ? 0 : ends[first - 1]; i < ends[row * across + right]; i++)
            {
                var (foot, radius, height) = trunks[i];
                if (!trunks[i].Bounds.Meets(near)) continue;
                // Half the height of the part below the round top: height 5 and radius 1 give 2,
                // so the top is at 2 + 2 + 1 = 5.
                float straight = MathF.Max(0, height - radius) / 2;
                to.Add(Piece.RoundedBox(foot - seenFrom + new Vector3(0, straight, 0), new(0, straight, 0), Quaternion.Identity, radius));
            }
        }
    }

    int SquareOf(Vector3 place) => Row(place.Z) * across + Column(place.X);
    int Column(float x) => Math.Clamp((int)(x / square), 0, across - 1);
    int Row(float z) => Math.Clamp((int)(z / square), 0, along - 1);
}
