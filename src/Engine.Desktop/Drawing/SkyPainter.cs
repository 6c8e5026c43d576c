/*
 * The sky with its thin clouds, the distant clouds, and the specks and birds are drawn by separate
 * calls, each with shaders of its own. The cloud texture and the lump mesh are computed on the
 * processor when a SkyPainter is created, and only used afterwards. The view is read from the
 * brush at each call, so it has to be set before. ScreenTriangle supplies the geometry for all but
 * the distant clouds, once or as many instances.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the sky, the sun and thin clouds behind everything else.</summary>
sealed unsafe class SkyPainter
{
    const int size = 512;

    readonly Brush brush;
    readonly ScreenTriangle triangle;
    readonly Mesh heap = Heap();
    readonly InstanceBuffer heaps = new();
    readonly uint clouds = CardStore.Upload(Clouds(), size, size, repeats: true);

    /// <summary>How white clouds are: 1 by day, less in the evening, little at night.</summary>
    float Daylight => Math.Clamp(Vector3.Dot(brush.View.Air.SkyMiddle, new(0.3f, 0.59f, 0.11f)) / 0.42f, 0, 1);

    public SkyPainter(Brush brush, ScreenTriangle triangle) => (this.brush, this.triangle) = (brush, triangle);

    public void Draw(float cover, bool mirrored = false)
    {
        var view = brush.View;
        var camera = brush.View.Camera;
        // Half the height of the picture at distance 1. The factor turns degrees into radians and
        // halves them: 60 gives tan 30° = 0.58. A parallel view has no such angle.
        float half = camera.isOrthographic ? 0.5f : MathF.Tan(camera.fieldOfView * MathF.PI / 360);
        var program = brush.Use("screen.vert", "sky.frag");
        var over = new Vector3(1, mirrored ? -1 : 1, 1);
        program.Set("ahead", camera.Object.Forward * over);
        program.Set("across", camera.Object.Right * half * camera.Aspect * over);
        program.Set("up", camera.Object.Up * half * over);
        program.Set("cover", 0.78f - cover * 0.4f);
        program.Set("sunlit", Vector3.Lerp(view.Air.FogGlow * 0.85f, new(1.15f), 0.8f) * Daylight);
        program.Set("clouds", 0, clouds);
        triangle.Draw();
    }

    /// <summary>Draws large clouds in the distance.</summary>
    public void DrawHeaps(float cover)
    {
        const int most = 18;
        // A cover of 0.3 gives 18 * 0.48 = 8.64, so 8 clouds; from 0.625 on there are 18.
        int count = (int)(most * Math.Clamp(cover * 1.6f, 0, 1));
        if (count == 0) return;

        Span<PlantInstance> all = stackalloc PlantInstance[count];
        int seen = 0;
        for (int i = 0; i < count; i++)
        {
            // Each index has its own share of the circle, and the ring turns by 0.0006 radians a
            // second. The shares depend on count, so a change of cover can move the clouds.
            float around = (i + Ripples.Scatter(i, 3) * 0.6f) / count * MathF.Tau + brush.Seconds * 0.0006f, away = 760 + 300 * Ripples.Scatter(i, 4);
            var (sine, cosine) = MathF.SinCos(around);
            var one = new PlantInstance
            {
                Place = new(sine * away, 165 + 130 * Ripples.Scatter(i, 6), cosine * away), Width = 36 + 46 * Ripples.Scatter(i, 5),
                Cosine = cosine, Sine = sine
            };
            var eye = brush.View.Eye with { Y = 0 }; // they go along with it
            // Place stays relative to the eye, which is added for this test only. Clouds in view
            // are packed at the front of the span, so that the first entries can be uploaded in
            // one piece.
            if (brush.View.Frustum.SeesAtAnyDistance(one.Place + eye, one.Width * heap.Bounds.Size.Length() / 2)) all[seen++] = one;
        }
        if (seen == 0) return;

        heaps.Fill(all[..seen]);
        var program = brush.Use("cloud.vert", "cloud.frag");
        var air = brush.View.Air;
        float day = Daylight;
        program.Set("shady", Vector3.Lerp(air.SkyMiddle, new Vector3(0.86f, 0.88f, 1) * day, 0.55f));
        // The product day * (1 - day) is largest at 0.5, where the share of the sun is 0.37; at
        // full day and at night it is 0.22.
        program.Set("sunlit", new Vector3(0.85f) * day + air.SunLight * (0.22f + 0.6f * day * (1 - day))); // the evening sun colours them most
        brush.Card[heap].Draw(heaps, 0, seen);
    }

    /// <summary>Draws snow and pollen around the camera, and birds above it.</summary>
    public void DrawWhatFlies(Sky sky)
    {
        const int wingsOfAFlock = 14;
        DrawSpecks(sky.snowfall, colour: new(0.95f, 0.97f, 1), drift: new(0.9f, -1.9f, 0.4f), twinkle: 0);
        DrawSpecks(sky.pollen * 0.4f, colour: new(1, 0.97f, 0.72f), drift: new(0.3f, 0.05f, 0.2f), twinkle: 0.9f);
        if (sky.flocks == 0) return;

        brush.Use("bird.vert", "bird.frag");
        triangle.Draw(sky.flocks * wingsOfAFlock);
    }

    void DrawSpecks(float amount, Vector3 colour, Vector3 drift, float twinkle)
    {
        if (amount <= 0) return;

        var program = brush.Use("flake.vert", "flake.frag");
        program.Set("right", brush.View.Camera.Object.Right);
        program.Set("up", brush.View.Camera.Object.Up);
        program.Set("room", Quality.Level < 2 ? 22 : 34);
        program.Set("colour", colour);
        program.Set("drift", drift);
        program.Set("twinkle", twinkle);
        // Pollen of 1 arrives here as 0.4 and gives 280 specks at level 0, but 1040 from level 2
        // on. Fractions are cut off, so a tiny amount draws none.
        triangle.Draw((int)(amount * (Quality.Level switch { 0 => 700, 1 => 1000, _ => 2600 })));
    }

    static Mesh Heap()
    {
        var builder = new MeshBuilder();
        Colour dark = new(0.72f, 0.80f, 0.90f), bright = new(1, 0.99f, 0.97f);

        // The parts of a cloud: position along, up and towards the camera, and size.
        ReadOnlySpan<Vector4> lumps =
        [
            new(-0.25f, 0.34f, 0, 0.66f), new(0.42f, 0.24f, 0.1f, 0.50f), new(-0.85f, 0.12f, 0.05f, 0.40f), new(0.98f, 0.08f, 0, 0.34f),
                new(-1.35f, 0.02f, 0, 0.26f),
            new(1.42f, 0, 0.05f, 0.21f), new(0.08f, 0.10f, 0.40f, 0.46f), new(-0.55f, 0.06f, 0.38f, 0.36f), new(0.12f, 0.70f, -0.05f, 0.36f),
        ];
        foreach (var lump in lumps) builder.AddLump(new(lump.X, lump.Y, lump.Z), new Vector3(lump.W, lump.W * 0.78f, lump.W * 0.9f), dark, bright, finer: true);
        return builder.Build();
    }

    /// <summary>Red is the density and green the sunlight, which is the difference to the density one step towards the sun.</summary>
    static Rgba[] Clouds()
    {
        var thick = new float[size * size];
        // The thickness of all pixels has to be finished before the light is computed, which
        // compares neighbours. Rows can run in parallel because each writes only its own part of
        // the array.
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                float u = x / (float)size, v = y / (float)size, billows = 0, share = 0.5f;
                // Five layers from 6 to 96 cells, each with half the weight of the one before. The
                // absolute value makes a sharp crest where the noise passes 0.
                for (int octave = 0, cells = 6; octave < 5; octave++, cells *= 2, share /= 2)
                    billows += share * (1 - 1.5f * MathF.Abs(Ripples.At(u * cells, v * cells, 30 + octave, cells)));
                thick[y * size + x] = 0.55f * billows + 0.62f * (0.5f + 0.9f * Ripples.Rough(u * 3, v * 3, 3, 44, 3)) - 0.08f;
            }
        });
        return [.. Enumerable.Range(0, size * size).Select(i =>
        {
            int x = i % size, y = i / size;
            // The neighbour is 6 rows and 7 columns back. Adding size keeps the remainder from
            // turning negative, and wrapping suits the repeating texture: row 2 looks at row 508.
            float here = thick[i], nearer = thick[(y + size - 6) % size * size + (x + size - 7) % size];
            // A thinner neighbour brightens the pixel and its own density dims it: 0.62 beside
            // 0.52 gives 0.55 + 0.26 = 0.81.
            return (Rgba)new Colour(here, 0.55f + (here - nearer) * 2.6f - (here - 0.62f) * 0.9f, 0);
        })];
    }
}

/// <summary>A triangle that covers the whole picture.</summary>
sealed unsafe class ScreenTriangle
{
    readonly uint array = Rlgl.LoadVertexArray();

    public ScreenTriangle()
    {
        Rlgl.EnableVertexArray(array);
        // The long side runs through (1, 1), so this one triangle covers the square from -1 to 1,
        // and no inner edge crosses the picture.
        float* corners = stackalloc float[] { -1, -1, 0, 3, -1, 0, -1, 3, 0 };
        Rlgl.LoadVertexBuffer(corners, 9 * sizeof(float), false);
        Rlgl.SetVertexAttribute(0, 3, 0x1406, false, 0, 0);
        Rlgl.EnableVertexAttribute(0);
        Rlgl.DisableVertexArray();
    }

    public void Draw()
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArray(0, 3);
    }

    /// <summary>Draws many small triangles, which the shader places.</summary>
    public void Draw(int count)
    {
        Rlgl.EnableVertexArray(array);
        Rlgl.DrawVertexArrayInstanced(0, 3, count);
    }
}
