/*
 * Draws terrain from vertex arrays that are uploaded once per landscape and kept, and draws grass
 * and trees as batches of instances from a buffer filled at each call. DrawGround fetches or
 * builds the kept Ground, then draws each visible chunk at its level of detail. DrawPlants and
 * DrawFadingTrees both end in Draw, which lets Prepare set the values common to plants only when
 * the stamp of a program has changed. The colour passes share one instance buffer, so a batch must
 * be drawn while the plants it belongs to are still in it.
 */
using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the ground of terrains and the plants on it.</summary>
sealed unsafe class LandPainter : IDisposable
{
    /// <summary>
    /// The hexadecimal numbers are OpenGL's names for its signed byte, unsigned byte and float.
    /// brushSize must stay a power of two, because Dabs uses brushSize - 1 as a bit mask.
    /// </summary>
    const int glByte = 0x1400, glUnsignedByte = 0x1401, glFloat = 0x1406, brushSize = 256;

    /// <summary>Whose head is lower than the first has fallen. Around him the grass lies flat up to the second distance.</summary>
    const float standingHead = 1.2f, roomToLie = 3.5f;

    static readonly int hueAmplitude = ShaderName.Id("_HueAmplitude"), grassPlace = ShaderName.Id("_GrassPos"), grassRadius = ShaderName.Id("_GrassRadius");

    /// <summary>
    /// Taken as the trodden place when the camera keeps nobody in sight: 10,000 units below the
    /// origin, far from any ordinary ground.
    /// </summary>
    static readonly Vector3 nowhere = new(0, -1e4f, 0);

    /// <summary>
    /// Count is the number of indices, not of triangles. The three ids are objects on the graphics
    /// card, which Ground.Dispose frees.
    /// </summary>
    readonly record struct Piece(uint Array, uint Corners, uint Indices, int Count);

    sealed class Ground : IDisposable
    {
        public required Dictionary<LandChunk, Piece[]> Pieces { get; init; }
        public required uint Map { get; init; }

        public void Dispose()
        {
            // Deleting a vertex array does not delete the buffers it refers to, so they are
            // released one by one.
            foreach (var piece in Pieces.Values.SelectMany(pieces => pieces))
            {
                Rlgl.UnloadVertexArray(piece.Array);
                Rlgl.UnloadVertexBuffer(piece.Corners);
                Rlgl.UnloadVertexBuffer(piece.Indices);
            }
            Rlgl.UnloadTexture(Map);
        }
    }

    readonly Brush brush;
    readonly uint strokes = CardStore.Upload(Strokes(), brushSize, brushSize, repeats: true);
    /// <summary>
    /// Keyed by reference, so a landscape that was rebuilt counts as a new one.
    /// </summary>
    readonly Dictionary<Landscape, Ground> grounds = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// Shadows have a buffer of their own, so that filling it leaves the plants of the colour
    /// passes in place.
    /// </summary>
    readonly InstanceBuffer instances = new(), shadowInstances = new();
    /// <summary>
    /// Filled anew by each DrawGround, which reads the first seven colours of a landscape; one with
    /// fewer would throw.
    /// </summary>
    readonly Vector3[] colours = new Vector3[7];
    bool areStrokesMixed = true;

    public LandPainter(Brush brush) => this.brush = brush;

    /// <summary>
    /// A value for mirror is the height of the water whose reflection is being drawn. Null means
    /// the ordinary picture and selects a program without Ability.Mirrored.
    /// </summary>
    public void DrawGround(SeenLand seen, float? mirror = null)
    {
        // The sampling is touched only when the quality moves between 0 and a higher level. The
        // assignment within the argument remembers the new state.
        if (areStrokesMixed != Quality.Level > 0) Sampling.MixMipmaps(strokes, areStrokesMixed = Quality.Level > 0);
        var land = seen.Landscape;
        var ground = GroundOf(land);
        for (int i = 0; i < colours.Length; i++) colours[i] = land.Colours[i].Rgb;
        var program = brush.Use("ground.vert", "ground.frag", (mirror is null ? Ability.None : Ability.Mirrored) | (land.IsFrozen ? Ability.Frozen : Ability.None));
        program.Set("colours", colours);
        // One component at most is 1: Rock 2 gives (0, 1, 0, 0), and a number outside 1 to 4 gives
        // zeros.
        program.Set("rock", new Vector4(land.Rock == 1 ? 1 : 0, land.Rock == 2 ? 1 : 0, land.Rock == 3 ? 1 : 0, land.Rock == 4 ? 1 : 0));
        program.Set("woods", land.Woods.Rgb);
        program.Set("toMap", land.ToMap);
        program.Set("treeReach", QualityLook.Now.TreeReach);
        program.Set("snowLine", Sky.Now.Alive()?.snowLine ?? float.MaxValue);
        program.Set("mirror", mirror ?? 0);
        brush.SetGlobals(program);
        program.Set("map", 0, ground.Map);
        program.Set("brush", 1, strokes);
        program.Set("grain", 2, brush.Grain);
        foreach (ref readonly var chunk in seen.Chunks)
        {
            // The chunk must belong to this same landscape, or the lookup throws. Level is the
            // index into its pieces.
            var piece = ground.Pieces[chunk.Chunk][chunk.Level];
            Rlgl.EnableVertexArray(piece.Array);
            Rlgl.DrawVertexArrayElements(0, piece.Count, null);
        }
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>Sets the values for water: the texture of its waves, and the sunlight.</summary>
    public void Describe(ShaderProgram to, SeenLand? around)
    {
        to.Set("strokes", 1, strokes);
        to.Set("map", 0, around is null ? brush.Card.White : GroundOf(around.Landscape).Map);
        to.Set("toMap", around?.Landscape.ToMap ?? Vector4.Zero);
    }

    /// <summary>
    /// Draws the plants that are solid, and leaves the fading batches to DrawFadingTrees, which has
    /// to come later. The mirror passes withGrass as false to leave out the grass.
    /// </summary>
    public void DrawPlants(SeenLand seen, bool depthOnly = false, bool withGrass = true)
    {
        if (seen.Plants.IsEmpty) return;

        var buffer = depthOnly ? shadowInstances : instances;
        buffer.Fill(seen.Plants);
        CardState.ShowBothSides();
        var common = Common(depthOnly);
        foreach (ref readonly var batch in seen.Batches)
        {
            if (batch.IsFading || batch.IsGrass && !withGrass) continue;
            Draw(batch, buffer, common | (batch.IsGrass ? Ability.Grass : Ability.None));
        }
        Rlgl.ActiveTextureSlot(0);
        CardState.ShowBothSides(false);
    }

    /// <summary>Draws the trees that fade in front of the player. Everything behind them must be there already.</summary>
    public void DrawFadingTrees(SeenLand seen)
    {
        // The plants are uploaded only when a first fading batch turns up. Without one, no state
        // was changed and none needs to be put back.
        bool isFilled = false;
        foreach (ref readonly var batch in seen.Batches)
        {
            if (!batch.IsFading) continue;
            if (!isFilled) instances.Fill(seen.Plants);
            isFilled = true;
            DrawFading(batch);
        }
        if (!isFilled) return;

        Rlgl.ActiveTextureSlot(0);
        CardState.ShowBothSides(false);
    }

    /// <summary>Draws one of the trees that were drawn last as if it faded. Returns false if there is none.</summary>
    public bool TryRehearse(SeenLand seen)
    {
        foreach (ref readonly var batch in seen.Batches)
        {
            if (batch.IsGrass) continue;

            // Relies on the instances that the last colour pass left in the buffer, and draws just
            // one from the first batch that is not grass.
            DrawFading(batch with { Count = 1 });
            return true;
        }
        return false;
    }

    public void Dispose()
    {
        foreach (var ground in grounds.Values) ground.Dispose();
        instances.Dispose();
        shadowInstances.Dispose();
    }

    /// <summary>
    /// Draws the tree twice from the same instances, first its depth and then its colour. Both
    /// sides stay visible on return, so that several batches can follow one another;
    /// DrawFadingTrees resets this after its loop.
    /// </summary>
    void DrawFading(in PlantBatch batch)
    {
        CardState.ShowBothSides();
        CardState.FadingDepth();
        Draw(batch, instances, Common(depthOnly: true));
        CardState.FadingColour();
        Draw(batch, instances, Common(depthOnly: false) | Ability.Fading);
    }

    /// <summary>What the shaders of all plants can do now.</summary>
    public static Ability Common(bool depthOnly)
    {
        var common = depthOnly ? Ability.DepthOnly : Ability.None;
        if (ShaderGlobals.HasKeyword("_CUSTOM_WIND_ON")) common |= Ability.CustomWind;
        // Depth has no colour to vary, and an amplitude of zero would vary nothing, so neither
        // asks for the hued program.
        if (!depthOnly && ShaderGlobals.Values.Vector(hueAmplitude) != Vector4.Zero) common |= Ability.Hued;
        return common;
    }

    void Draw(in PlantBatch batch, InstanceBuffer buffer, Ability abilities)
    {
        var program = brush.Use("plant.vert", "plant.frag", abilities);
        // A program keeps its values between uses, so these are set once per stamp and not for
        // each batch. Nothing that differs between batches may move into Prepare.
        if (program.PlantsStamp != program.Stamp) Prepare(program);
        if (batch.IsGrass) program.Set("grassHeight", batch.Mesh.Bounds.Max.Y);
        else program.Set("grain", 1, brush.Grain);
        // First and Count are a range within the buffer, which must have been filled from the same
        // SeenLand as the batch.
        brush.Card[batch.Mesh].Draw(buffer, batch.First, batch.Count);
    }

    void Prepare(ShaderProgram program)
    {
        program.PlantsStamp = program.Stamp;
        var kept = brush.View.Camera.keepsInSight.Alive();

        bool isHiding = ShaderGlobals.HasKeyword("_INTERACTIVE_FOLIAGE_ON");
        // The lower limit of 0.01 keeps the division below finite. Without a global radius the
        // reach is 1.9, and the fourth component of trodden becomes 1 / 3.61, about 0.28: the
        // inverse of a squared distance.
        float reach = 1.9f * (ShaderGlobals.Values.TryVector(grassRadius, out var radius) ? MathF.Max(radius.X, 0.01f) : 1);
        var trodden = isHiding ? ShaderGlobals.Values.Vector(grassPlace) : new Vector4(kept?.Position ?? nowhere, 1 / (reach * reach));
        float seen = 1.9f * brush.View.Camera.sightWidth; // grass is flattened in a wider area during a fight
        var toHead = brush.View.Camera.sightOffset;
        bool hasFallen = kept is not null && toHead.Y < standingHead;
        if (hasFallen)
        {
            // He may lie some steps from his mount, and high grass would cover both.
            var aside = toHead with { Y = 0 } / 2;
            // The centre moves level with the ground, halfway to his head. With an offset of (2,
            // 0.5, 0), aside is (1, 0, 0), seen is 4.5, and the fourth component ends as 1 /
            // 20.25, about 0.05, because the 1 given here is only an upper limit.
            trodden = new(kept!.Position + aside, 1);
            seen = roomToLie + aside.Length();
        }
        program.Set("flattened", hasFallen ? 0.95f : 0.65f);
        // A smaller fourth component means a wider circle, so the minimum keeps the wider of the
        // two. A sightWidth of 0 gives infinity here, and the earlier value stands.
        program.Set("trodden", trodden with { W = MathF.Min(trodden.W, 1 / (seen * seen)) });
        brush.SetGlobals(program);
    }

    Ground GroundOf(Landscape land)
    {
        if (grounds.TryGetValue(land, out var ground)) return ground;

        // Frees the buffers of landscapes that were rebuilt.
        if (grounds.Count > 2)
        {
            // Three landscapes are kept. A fourth empties the whole store, and any that is still
            // in use is uploaded again when it is next drawn.
            foreach (var old in grounds.Values) old.Dispose();
            grounds.Clear();
        }
        // All levels of all chunks are uploaded at once, so a chunk that changes its level while
        // the player moves needs no upload.
        return grounds[land] = new Ground
        {
            Pieces = land.Chunks.ToDictionary(chunk => chunk, chunk => Enumerable.Range(0, LandChunk.Levels)
                .Select(level => Upload(chunk.Vertices[level], chunk.Triangles[level])).ToArray()),
            Map = CardStore.Upload(land.Map, land.MapSide, land.MapSide),
        };
    }

    /// <summary>
    /// The indices are 16 bits wide, so one level of a chunk can address at most 65,536 corners.
    /// </summary>
    static Piece Upload(LandVertex[] corners, ushort[] triangles)
    {
        uint array = Rlgl.LoadVertexArray(), cornersId, indicesId;
        Rlgl.EnableVertexArray(array);
        fixed (LandVertex* first = corners) cornersId = Rlgl.LoadVertexBuffer(first, corners.Length * sizeof(LandVertex), false);
        // The offsets repeat the layout of LandVertex: three floats in bytes 0 to 11, four signed
        // bytes from 12, then twice four unsigned bytes from 16 and 20. If that struct changes,
        // these lines must change with it.
        Attribute(0, 3, glFloat, false, 0);
        Attribute(1, 4, glByte, true, 12);
        Attribute(2, 4, glUnsignedByte, true, 16);
        Attribute(3, 4, glUnsignedByte, true, 20);
        // The vertex array remembers which index buffer is bound, so this has to happen before the
        // array is disabled.
        fixed (ushort* first = triangles) indicesId = Rlgl.LoadVertexBufferElement(first, triangles.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
        return new(array, cornersId, indicesId, triangles.Length);
    }

    static void Attribute(uint index, int size, int type, bool normalised, int offset)
    {
        Rlgl.SetVertexAttribute(index, size, type, normalised, sizeof(LandVertex), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    /// <summary>Contains brush strokes in red, soft spots in green, fine grain with the cracks of rock in blue, and dabs in alpha.</summary>
    static Rgba[] Strokes()
    {
        var dots = new Rgba[brushSize * brushSize];
        // Finished before the parallel loop, which only reads it. Each row writes to its own dots
        // alone, so the rows need no lock.
        float[] dabs = Dabs();
        Parallel.For(0, brushSize, y =>
        {
            for (int x = 0; x < brushSize; x++)
            {
                float u = x / (float)brushSize, v = y / (float)brushSize, bend = Ripples.Rough(u * 4, v * 4, 2, 70, 4) * 0.35f;
                // The same noise is stepped through twice as fast along u as along v, which
                // stretches the strokes along v, and bend makes them waver.
                float strokes = Ripples.Rough(u * 10 + bend * 2, v * 5 + bend, 4, 80, 10) + 0.35f * Ripples.At(u * 24 + bend * 6, v * 12, 90, 12);
                // Only the core of a crack darkens the blue: crack * 5 - 4 is 0 up to a crack of
                // 0.8, and at 0.9 it is 0.5, which takes away 0.17.
                dots[y * brushSize + x] = new Colour(0.5f + strokes * 0.62f, 0.5f + Ripples.Rough(u * 4, v * 4, 4, 60, 4) * 0.72f,
                    0.55f + Ripples.Rough(u * 16, v * 16, 3, 50, 16) * 0.6f - 0.34f * Math.Clamp(Grain.Crack(new(u, v)) * 5 - 4, 0, 1), dabs[y * brushSize + x]);
            }
        });
        return dots;
    }

    /// <summary>A height map of small oval hills and hollows in clusters. Shapes that are cut out at a height stay sharp at any distance.</summary>
    static float[] Dabs()
    {
        const int tries = 1500, reach = 6;
        var heights = new float[brushSize * brushSize];
        Array.Fill(heights, 0.5f);
        for (int i = 0; i < tries; i++)
        {
            var middle = new Vector2(Ripples.Scatter(i, 1), Ripples.Scatter(i, 2)) * brushSize;
            // Broad noise is compared with a scattered number, so many tries pass where the noise
            // is high and few where it is low. This gathers the dabs in clusters.
            if (Ripples.At(middle.X * 5 / brushSize, middle.Y * 5 / brushSize, 20, 5) * 1.6f + 0.45f < Ripples.Scatter(i, 3)) continue;

            var (sine, cosine) = MathF.SinCos(Ripples.Scatter(i, 4) * MathF.Tau);
            // The cube keeps most dabs low, between 0.22 and 0.48 for a size from 0 to 1. An even
            // i gives -1 and so a hollow, an odd one a hill.
            float size = Ripples.Scatter(i, 5), top = 0.22f + 0.26f * size * size * size, sign = i % 2 * 2 - 1;
            for (int y = (int)middle.Y - reach; y <= middle.Y + reach; y++)
                for (int x = (int)middle.X - reach; x <= middle.X + reach; x++)
                {
                    var way = new Vector2(x, y) - middle;
                    // The height falls by 0.075 per dot along the dab and 1.6 times as fast across
                    // it: a top of 0.3 ends after 4 dots one way and 2.5 the other.
                    float rise = top - 0.075f * new Vector2(way.X * cosine + way.Y * sine, (way.Y * cosine - way.X * sine) * 1.6f).Length();
                    // The mask wraps places beyond an edge to the opposite side, -3 to 253, so the
                    // texture repeats without a seam.
                    ref float height = ref heights[(y & brushSize - 1) * brushSize + (x & brushSize - 1)];
                    // Where dabs overlap, the one further from the middle height wins, whether
                    // hill or hollow. A negative rise never passes, which gives the oval its edge.
                    if (rise > MathF.Abs(height - 0.5f)) height = 0.5f + rise * sign;
                }
        }
        return heights;
    }
}
