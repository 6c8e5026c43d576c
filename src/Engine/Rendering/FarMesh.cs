using System.Numerics;

namespace Engine;

/// <summary>Makes of a mesh what is left to see of it where it is only some pixels tall: corners that share a pixel become one.</summary>
static class FarMesh
{
    /// <summary>Along its longest side. <see cref="CameraView"/> shows it where it is no taller than that.</summary>
    public const int FewPixels = 16, MorePixels = 64;

    /// <summary>All corners on one pixel.</summary>
    sealed class Corner
    {
        public Vector3 Place, Normal;
        public Vector4 Colour;
        public Vector2 Uv;
        public BoneWeights Weights;
        public int Count;

        /// <summary>The two sides of a wing cancel each other out. What faces nowhere would be drawn black.</summary>
        public Vector3 Facing => Normal.Normalised() == Vector3.Zero ? Vector3.UnitY : Normal.Normalised();
    }

    public static Mesh? Of(Mesh mesh, int pixels)
    {
        var (low, size) = (mesh.Bounds.Min, mesh.Bounds.Size);
        float pixel = MathF.Max(size.X, MathF.Max(size.Y, size.Z)) / pixels;
        if (pixel <= 0) return null;

        MeshPart[] parts = mesh.Parts.Length > 0 ? mesh.Parts : [new("", 0, mesh.Triangles.Length)];
        List<Corner> corners = [];
        List<int> triangles = [];
        var newParts = new MeshPart[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            int first = triangles.Count;
            Add(parts[i]);
            newParts[i] = parts[i] with { First = first, Count = triangles.Count - first };
        }
        // Shared corners are worth it for a body. What has edges, such as a house, would only look round.
        bool isLess = mesh.Weights.Length > 0 ? corners.Count < mesh.Positions.Length * 3 / 4 : triangles.Count <= mesh.Triangles.Length * 3 / 4;
        if (triangles.Count == 0 || !isLess) return null;

        return new Mesh
        {
            Name = mesh.Name,
            Positions = [.. corners.Select(static corner => corner.Place / corner.Count)],
            Normals = mesh.Normals.Length > 0 ? [.. corners.Select(static corner => corner.Facing)] : [],
            Colours = mesh.Colours.Length > 0 ? [.. corners.Select(static corner => ColourOf(corner.Colour / corner.Count))] : [],
            Uv = mesh.Uv.Length > 0 ? [.. corners.Select(static corner => corner.Uv / corner.Count)] : [],
            Weights = mesh.Weights.Length > 0 ? [.. corners.Select(static corner => corner.Weights)] : [],
            Skin = mesh.Skin,
            Triangles = [.. triangles],
            Parts = mesh.Parts.Length > 0 ? newParts : [],
        };

        void Add(MeshPart part)
        {
            Dictionary<(int, int, int, Rgba), int> known = [];
            HashSet<(int, int, int)> done = [];
            for (int i = part.First; i < part.First + part.Count; i += 3)
            {
                var (a, b, c) = (At(mesh.Triangles[i]), At(mesh.Triangles[i + 1]), At(mesh.Triangles[i + 2]));
                if (a == b || b == c || c == a) continue;

                while (a > b || a > c) (a, b, c) = (b, c, a);
                if (done.Add((a, b, c))) triangles.AddRange([a, b, c]);
            }

            int At(int corner)
            {
                var cell = (mesh.Positions[corner] - low) / pixel;
                var colour = pixels > FewPixels && corner < mesh.Colours.Length ? mesh.Colours[corner] : default; // here patches still have an edge
                var key = ((int)cell.X, (int)cell.Y, (int)cell.Z, colour);
                if (!known.TryGetValue(key, out int at))
                {
                    known[key] = at = corners.Count;
                    corners.Add(new() { Weights = corner < mesh.Weights.Length ? mesh.Weights[corner] : default });
                }
                var here = corners[at];
                here.Place += mesh.Positions[corner];
                if (corner < mesh.Normals.Length) here.Normal += mesh.Normals[corner];
                if (corner < mesh.Colours.Length) here.Colour += Numbers(mesh.Colours[corner]);
                if (corner < mesh.Uv.Length) here.Uv += mesh.Uv[corner];
                here.Count++;
                return at;
            }
        }
    }

    static Vector4 Numbers(Rgba colour) => new(colour.R, colour.G, colour.B, colour.A);

    static Rgba ColourOf(Vector4 numbers) => new((byte)numbers.X, (byte)numbers.Y, (byte)numbers.Z, (byte)numbers.W);
}
