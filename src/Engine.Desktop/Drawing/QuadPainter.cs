/*
 * One vertex buffer holds the quads of a picture, and an index buffer written once serves every
 * batch. Fill uploads the vertices and has to come before Draw, whose batches name ranges among
 * them. Draw sets up the program and the surface, then DrawQuads splits the range into pieces that
 * 16-bit indices can reach.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws particles, lines and marks on the ground.</summary>
sealed unsafe class QuadPainter : IDisposable
{
    /// <summary>
    /// 16384 quads have 65536 vertices, so the highest index is 65535, the last that a ushort
    /// holds.
    /// </summary>
    const int glFloat = 0x1406, glUnsignedByte = 0x1401, mostQuads = 16384;

    readonly Brush brush;
    readonly ModelPainter surfaces;
    readonly uint array = Rlgl.LoadVertexArray(), indices;
    uint buffer;
    int room;

    public QuadPainter(Brush brush, ModelPainter surfaces)
    {
        (this.brush, this.surfaces) = (brush, surfaces);
        var order = new ushort[mostQuads * 6];
        ReadOnlySpan<int> quad = [0, 1, 2, 0, 2, 3];
        // Index 7 belongs to the second quad: 7 / 6 * 4 + quad[1] = 5.
        for (int i = 0; i < order.Length; i++) order[i] = (ushort)(i / 6 * 4 + quad[i % 6]);
        Rlgl.EnableVertexArray(array);
        fixed (ushort* first = order) indices = Rlgl.LoadVertexBufferElement(first, order.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public void Fill(QuadList quads)
    {
        if (quads.Vertices.IsEmpty) return;
        if (quads.Vertices.Length > room)
        {
            if (room > 0) Rlgl.UnloadVertexBuffer(buffer);
            // Counted in vertices, and 0 until a buffer exists. Half as much again is reserved, so
            // that slow growth does not need a new buffer each time.
            room = Math.Max(4096, quads.Vertices.Length * 3 / 2);
            buffer = Rlgl.LoadVertexBuffer(null, room * sizeof(QuadVertex), true);
        }
        fixed (QuadVertex* first = quads.Vertices) Rlgl.UpdateVertexBuffer(buffer, first, quads.Vertices.Length * sizeof(QuadVertex), 0);
    }

    public void Draw(in QuadBatch batch)
    {
        var program = brush.Use("quad.vert", "quad.frag", ModelPainter.AbilitiesOf(batch.Renderer, batch.Material) & ~Ability.Blended | Ability.Textured);
        surfaces.SetSurface(program, batch.Renderer, batch.Material);
        program.Set("flip", batch.Material.MainTexture is RenderTexture ? 1 : 0);
        CardState.ShowBothSides();
        Rlgl.EnableVertexArray(array);
        DrawQuads(batch);
        CardState.ShowBothSides(false);
    }

    public void Dispose()
    {
        Rlgl.UnloadVertexArray(array);
        Rlgl.UnloadVertexBuffer(indices);
        if (room > 0) Rlgl.UnloadVertexBuffer(buffer);
    }

    void DrawQuads(in QuadBatch batch)
    {
        for (int first = batch.First; first < batch.First + batch.Count; first += mostQuads * 4)
        {
            Rlgl.EnableVertexBuffer(buffer);
            // The indices start from 0 in each piece, so the attributes are moved to its first
            // vertex instead.
            Attribute(0, 3, glFloat, false, first, 0);
            Attribute(1, 2, glFloat, false, first, 12);
            Attribute(2, 4, glUnsignedByte, true, first, 20);
            // Four vertices take six indices: 70000 vertices are drawn as 98304 and then 6696
            // indices.
            Rlgl.DrawVertexArrayElements(0, Math.Min(batch.First + batch.Count - first, mostQuads * 4) / 4 * 6, null);
        }
    }

    static void Attribute(uint index, int size, int type, bool normalised, int first, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, sizeof(QuadVertex), first * sizeof(QuadVertex) + offset);
        Rlgl.EnableVertexAttribute(index);
    }
}
