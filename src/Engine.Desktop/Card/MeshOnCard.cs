/*
 * Copies a mesh into buffers on the graphics card and draws it whole, by material, by visible
 * blocks or in instances. The constructor does the copying once: Pack turns the separate arrays of
 * the mesh into one array of vertices, and UploadWhole or UploadInParts passes it to Upload, which
 * makes one vertex array per part. The Draw methods only bind these arrays, so the right shader
 * must already be in use. The layout of Vertex, the offsets and the attribute numbers in Upload
 * have to change together.
 */
using System.Buffers;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>A mesh on the graphics card. Indices have 16 bits, so a large mesh is split into several parts.</summary>
sealed unsafe class MeshOnCard : IDisposable
{
    const int mostCorners = 65536, glByte = 0x1400, glUnsignedByte = 0x1401, glFloat = 0x1406;

    /// <summary>
    /// Goes to the card byte for byte, so order and packing count: place at 0, normal at 12, colour
    /// at 16, UV at 20, bones at 28, shares at 32, the way out at 36, 40 bytes in all.
    /// </summary>
    [StructLayout(LayoutKind.Sequential, Pack = 1)]
    struct Vertex
    {
        public Vector3 Place;
        public sbyte NormalX, NormalY, NormalZ, Unused;
        public Rgba Colour;
        public Vector2 Uv;
        public byte Bone0, Bone1, Bone2, Bone3, Share0, Share1, Share2, Share3;

        /// <summary>The same for all vertices at one position, so that an outline has no gaps.</summary>
        public sbyte OutwardX, OutwardY, OutwardZ, Unused1;
    }

    /// <summary>
    /// Holds the IDs of three objects on the card, which Dispose frees. Count is the number of
    /// indices, not of triangles.
    /// </summary>
    readonly record struct Part(uint Array, uint Corners, uint Indices, int Count);

    // The second UV uses the space of the bones, which only skinned meshes have.
    const int afterUv = 28, afterShares = 36;

    readonly List<Part> parts = [];
    /// <summary>
    /// Null for a mesh that is split; drawing by matrix then draws everything.
    /// </summary>
    readonly MeshBlocks? blocks;

    public int Version { get; }
    public int Triangles { get; }

    public MeshOnCard(Mesh mesh)
    {
        (Version, Triangles) = (mesh.Version, mesh.Triangles.Length / 3);
        var all = ArrayPool<Vertex>.Shared.Rent(mesh.Positions.Length); // a page that shows many animals would leave megabytes to collect
        // The rented array can be longer than the mesh and hold old vertices, so only the first
        // Positions.Length entries are written and used.
        Pack(mesh, all);
        // The second UV and the bones both lie at byte 28, so weights rule it out. It must also
        // cover every corner, because one layout holds for the whole mesh.
        bool hasUv2 = mesh.Uv2.Length == mesh.Positions.Length && mesh.Weights.Length == 0;
        if (mesh.Positions.Length <= mostCorners)
        {
            blocks = MeshBlocks.Of(mesh);
            // If there are blocks, their own triangle list must be uploaded, because the ranges
            // from SeenBy are drawn straight from this index buffer.
            parts.Add(UploadWhole(all.AsSpan(0, mesh.Positions.Length), blocks is null ? mesh.Triangles : blocks.Triangles, hasUv2));
        }
        else UploadInParts(mesh, all, hasUv2);
        ArrayPool<Vertex>.Shared.Return(all);
    }

    /// <summary>Draws the mesh, or only the triangles with one material.</summary>
    public void Draw(MeshPart? only = null)
    {
        foreach (var part in parts)
        {
            Rlgl.EnableVertexArray(part.Array);
            // First and Count are in indices. With null they refer to the index buffer that
            // belongs to the vertex array.
            Rlgl.DrawVertexArrayElements(only?.First ?? 0, only?.Count ?? part.Count, null);
        }
    }

    /// <summary>Draws as much of the mesh as is in sight. The matrix leads from its own space to the screen.</summary>
    public void Draw(in Matrix4x4 toScreen)
    {
        if (blocks is null)
        {
            Draw();
            return;
        }
        // Blocks exist only for a mesh that was uploaded whole, so there is exactly one part.
        Rlgl.EnableVertexArray(parts[0].Array);
        foreach (var (first, count) in blocks.SeenBy(new Frustum(toScreen))) Rlgl.DrawVertexArrayElements(first, count, null);
    }

    /// <summary>Draws one instance for each plant in the range.</summary>
    public void Draw(InstanceBuffer plants, int first, int count)
    {
        foreach (var part in parts)
        {
            Rlgl.EnableVertexArray(part.Array);
            // An attribute is tied to the buffer that is bound when it is set, so the plants must
            // be bound first.
            Rlgl.EnableVertexBuffer(plants.Id);
            OfInstance(6, 4, glFloat, false, 0);
            OfInstance(7, 4, glFloat, false, 16);
            OfInstance(8, 4, glUnsignedByte, true, 32);
            Rlgl.DrawVertexArrayElementsInstanced(0, part.Count, null, count);
        }

        void OfInstance(uint index, int size, int type, bool normalised, int offset)
        {
            // The draw call takes no first instance, so the start goes into the offset: with first
            // = 10, attribute 7 begins at 10 * sizeof(PlantInstance) + 16.
            Rlgl.SetVertexAttribute(index, size, type, normalised, sizeof(PlantInstance), first * sizeof(PlantInstance) + offset);
            Rlgl.EnableVertexAttribute(index);
            // A divisor of 1 moves on once per plant instead of once per vertex.
            Rlgl.SetVertexAttributeDivisor(index, 1);
        }
    }

    public void Dispose()
    {
        foreach (var part in parts)
        {
            Rlgl.UnloadVertexArray(part.Array);
            Rlgl.UnloadVertexBuffer(part.Corners);
            Rlgl.UnloadVertexBuffer(part.Indices);
        }
    }

    static Part UploadWhole(ReadOnlySpan<Vertex> corners, ReadOnlySpan<int> triangles, bool hasUv2)
    {
        var indices = ArrayPool<ushort>.Shared.Rent(triangles.Length);
        // The constructor comes here only with at most 65536 corners, so the largest index is
        // 65535 and fits.
        for (int i = 0; i < triangles.Length; i++) indices[i] = (ushort)triangles[i];
        var part = Upload(corners, indices.AsSpan(0, triangles.Length), hasUv2);
        ArrayPool<ushort>.Shared.Return(indices);
        return part;
    }

    /// <summary>
    /// Numbers the corners anew within each part, so a corner that several parts use is uploaded
    /// for each of them. It relies on whole triangles: the last part is sent in an extra round,
    /// where i equals the length.
    /// </summary>
    void UploadInParts(Mesh mesh, Vertex[] all, bool hasUv2)
    {
        Dictionary<int, ushort> known = [];
        List<Vertex> corners = [];
        List<ushort> indices = [];
        for (int i = 0; i <= mesh.Triangles.Length; i += 3)
        {
            // One triangle can add three corners. After 65533 they still fit, the last at index
            // 65535; after 65534 a new part must begin.
            if (i == mesh.Triangles.Length || corners.Count > mostCorners - 3)
            {
                if (indices.Count > 0) parts.Add(Upload(CollectionsMarshal.AsSpan(corners), CollectionsMarshal.AsSpan(indices), hasUv2));
                known.Clear();
                corners.Clear();
                indices.Clear();
            }
            for (int k = i; k < i + 3 && k < mesh.Triangles.Length; k++)
            {
                int corner = mesh.Triangles[k];
                if (!known.TryGetValue(corner, out ushort at))
                {
                    known[corner] = at = (ushort)corners.Count;
                    corners.Add(all[corner]);
                }
                indices.Add(at);
            }
        }
    }

    static void Pack(Mesh mesh, Vertex[] to)
    {
        // Corners at one place share the way out. A table finds the first corner at each place; 0 is an empty line.
        var corners = mesh.Positions;
        // More than twice as many lines as corners, so the search always meets an empty one, and a
        // power of two, so that a mask can wrap it round. 3 corners give 7, rounded up to 8 lines.
        int lines = (int)BitOperations.RoundUpToPowerOf2((uint)corners.Length * 2 + 1);
        int[] table = ArrayPool<int>.Shared.Rent(lines), firstOf = ArrayPool<int>.Shared.Rent(corners.Length);
        var outward = ArrayPool<Vector3>.Shared.Rent(corners.Length);
        // Rented arrays keep old content. The table and the sums must start at zero, while firstOf
        // is written before it is read.
        Array.Clear(table);
        Array.Clear(outward);
        for (int i = 0; i < corners.Length; i++)
        {
            // The mask turns even a negative hash into a valid line.
            int line = corners[i].GetHashCode() & lines - 1;
            while (table[line] != 0 && corners[table[line] - 1] != corners[i]) line = line + 1 & lines - 1;
            if (table[line] == 0) table[line] = i + 1;
            firstOf[i] = table[line] - 1;
            // Only the first corner at a place collects the sum, so the vertices can be made only
            // after this loop has seen all normals.
            if (i < mesh.Normals.Length) outward[firstOf[i]] += mesh.Normals[i];
        }

        for (int i = 0; i < corners.Length; i++) to[i] = At(mesh, i, outward[firstOf[i]]);
        ArrayPool<int>.Shared.Return(table);
        ArrayPool<int>.Shared.Return(firstOf);
        ArrayPool<Vector3>.Shared.Return(outward);
    }

    static Vertex At(Mesh mesh, int i, Vector3 outward)
    {
        var normal = i < mesh.Normals.Length ? mesh.Normals[i] * 127 : new Vector3(0, 127, 0);
        // At a cube's corner the three normals add up to (1, 1, 1), which gives 127 / √3 = 73.3
        // per axis, cut to 73.
        var away = outward.Normalised() * 127;
        var vertex = new Vertex
        {
            Place = mesh.Positions[i],
            NormalX = (sbyte)normal.X,
            NormalY = (sbyte)normal.Y,
            NormalZ = (sbyte)normal.Z,
            Colour = i < mesh.Colours.Length ? mesh.Colours[i] : Colour.White,
            Uv = i < mesh.Uv.Length ? mesh.Uv[i] : new Vector2(0, 1),
            Share0 = 255,
            OutwardX = (sbyte)away.X,
            OutwardY = (sbyte)away.Y,
            OutwardZ = (sbyte)away.Z,
        };
        // Without weights Share0 stays 255 and the bones stay 0, so the corner follows bone 0
        // alone, unless a second UV overwrites these eight bytes.
        if (i >= mesh.Weights.Length)
        {
            if (i < mesh.Uv2.Length) *(Vector2*)&vertex.Bone0 = mesh.Uv2[i];
            return vertex;
        }

        // Sorted by weight, because the lowest quality level uses only two.
        var w = mesh.Weights[i];
        Span<(float Share, byte Bone)> pulls = [(w.Shares.X, w.Bone0), (w.Shares.Y, w.Bone1), (w.Shares.Z, w.Bone2), (w.Shares.W, w.Bone3)];
        for (int k = 1; k < pulls.Length; k++)
            for (int at = k; at > 0 && pulls[at].Share > pulls[at - 1].Share; at--) (pulls[at], pulls[at - 1]) = (pulls[at - 1], pulls[at]);
        (vertex.Bone0, vertex.Bone1, vertex.Bone2, vertex.Bone3) = (pulls[0].Bone, pulls[1].Bone, pulls[2].Bone, pulls[3].Bone);
        vertex.Share1 = (byte)(pulls[1].Share * 255 + 0.5f);
        vertex.Share2 = (byte)(pulls[2].Share * 255 + 0.5f);
        vertex.Share3 = (byte)(pulls[3].Share * 255 + 0.5f);
        // The largest share takes the rest, so that rounding cannot spoil the sum of 255. Shares
        // of 0.5, 0.25 and 0.25 give 64 for each small one and 127 here; rounding 0.5 as well
        // would give 128 and a sum of 256. Max stops a negative rest from wrapping round.
        vertex.Share0 = (byte)Math.Max(0, 255 - vertex.Share1 - vertex.Share2 - vertex.Share3);
        return vertex;
    }

    static Part Upload(ReadOnlySpan<Vertex> corners, ReadOnlySpan<ushort> indices, bool hasUv2)
    {
        uint array = Rlgl.LoadVertexArray(), cornersId, indicesId;
        // The vertex array records attributes and the index buffer only while it is bound, so it
        // is enabled first and released last.
        Rlgl.EnableVertexArray(array);
        fixed (Vertex* first = corners) cornersId = Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(Vertex), false);
        Attribute(0, 3, glFloat, false, 0);
        Attribute(1, 4, glByte, true, 12);
        Attribute(2, 4, glUnsignedByte, true, 16);
        Attribute(3, 2, glFloat, false, 20);
        if (hasUv2) Attribute(4, 2, glFloat, false, afterUv);
        else
        {
            // These are normalised, so each byte arrives divided by 255: bone 51 is 0.2 in the
            // shader.
            Attribute(4, 4, glUnsignedByte, true, afterUv);
            Attribute(5, 4, glUnsignedByte, true, afterUv + 4);
        }
        Attribute(9, 4, glByte, true, afterShares);
        fixed (ushort* first = indices) indicesId = Rlgl.LoadVertexBufferElement(first, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return new(array, cornersId, indicesId, indices.Length);
    }

    static void Attribute(uint index, int size, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, sizeof(Vertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
