using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Fills what nothing else covers: sky, sun and thin clouds.</summary>
sealed unsafe class SkyPainter
{
    const int size = 512;

    readonly Brush brush;
    readonly ScreenTriangle triangle;
    readonly uint clouds = CardStore.Upload(Clouds(), size, size, repeats: true);

    public SkyPainter(Brush brush, ScreenTriangle triangle) => (this.brush, this.triangle) = (brush, triangle);

    public void Draw(float cover)
    {
        var (view, camera) = (brush.View, brush.View.Camera);
        float half = camera.isOrthographic ? 0.5f : MathF.Tan(camera.fieldOfView * MathF.PI / 360);
        var program = brush.Use("screen.vert", "sky.frag");
        program.Set("ahead", camera.Object.Forward);
        program.Set("across", camera.Object.Right * half * camera.Aspect);
        program.Set("up", camera.Object.Up * half);
        program.Set("cover", 0.78f - cover * 0.4f);
        program.Set("clouds", 0, clouds);
        triangle.Draw();
    }

    /// <summary>Red is how thick they are, green how much sun they get: thickness here less that a step nearer the sun.</summary>
    static Rgba[] Clouds()
    {
        var thick = new float[size * size];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                float u = x / (float)size, v = y / (float)size, billows = 0, share = 0.5f;
                for (int octave = 0, cells = 6; octave < 5; octave++, cells *= 2, share /= 2)
                    billows += share * (1 - 1.5f * MathF.Abs(Ripples.At(u * cells, v * cells, 30 + octave, cells)));
                thick[y * size + x] = 0.55f * billows + 0.62f * (0.5f + 0.9f * Ripples.Rough(u * 3, v * 3, 3, 44, 3)) - 0.08f;
            }
        });
        return [.. Enumerable.Range(0, size * size).Select(i =>
        {
            int x = i % size, y = i / size;
            float here = thick[i], nearer = thick[(y + size - 6) % size * size + (x + size - 7) % size];
            return (Rgba)new Colour(here, 0.55f + (here - nearer) * 2.6f - (here - 0.62f) * 0.9f, 0);
        })];
    }
}

/// <summary>One triangle that covers the whole picture.</summary>
sealed unsafe class ScreenTriangle
{
    readonly uint array = Rlgl.LoadVertexArray();

    public ScreenTriangle()
    {
        Rlgl.EnableVertexArray(array);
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
}
