/*
 * Turns the finished picture of a camera into what appears on the screen, with its glow and
 * smoothed edges. Open comes first and hands out the scene canvas for the caller to draw into.
 * Finish then reads that canvas, has Shine build a glow in the two small ones where it is wanted,
 * and joins both in one triangle over the camera's part of the screen. DrawFrost uses none of the
 * canvases and blends over whatever is the target at that moment.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Applies effects to the whole picture of a camera, which is drawn into a canvas first.</summary>
sealed class EffectPainter(Brush brush, ScreenTriangle triangle, LandPainter land) : IDisposable
{
    const float usualGlow = 0.28f;

    /// <summary>
    /// Both glow canvases have the same size in spite of their names, because the blur goes back
    /// and forth between them.
    /// </summary>
    Canvas? scene, small, smaller;

    /// <summary>True if the picture needs an effect and cannot be drawn on the screen directly.</summary>
    public static bool IsNeededFor(Camera camera) =>
        camera.target is null && camera.clears == ClearMode.Sky && !camera.isOrthographic
        && (QualityLook.Now.HasSmoothEdges || QualityLook.Now.HasEffects || QualityLook.Now.Resolution != 1
            || camera.Object.Get<Bloom>() is { IsActive: true, intensity: > 0 });

    public Canvas Open(Rect part)
    {
        // Only the scene follows the resolution. For a part 800 pixels wide and a resolution of
        // 0.5, the scene is 400 wide and the glow canvases are 200.
        float scale = QualityLook.Now.Resolution;
        Fit(ref scene, (int)(part.Width * scale), (int)(part.Height * scale), RenderTextureKind.ColourAndDepth);
        Fit(ref small, (int)part.Width / 4, (int)part.Height / 4, RenderTextureKind.Colour);
        Fit(ref smaller, (int)part.Width / 4, (int)part.Height / 4, RenderTextureKind.Colour);
        return scene!;
    }

    /// <summary>Copies the picture to its part of the screen.</summary>
    public void Finish(CameraView view, Rect part)
    {
        CardState.Copy();
        // A clip left over from earlier drawing would cut the passes below, which have to fill
        // their whole target.
        Rlgl.DisableScissorTest();
        var bloom = view.Camera.Object.Get<Bloom>() is { IsActive: true, intensity: > 0 } strong ? strong : null;
        bool isRich = QualityLook.Now.HasEffects;
        if (isRich || bloom.Alive() is not null) Shine(bloom);

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height);
        var program = brush.Use("screen.vert", "finish.frag");
        program.Set("picture", 0, scene!.Texture);
        program.Set("shine", 1, small!.Texture);
        program.Set("pixel", new Vector2(1f / scene.Width, 1f / scene.Height));
        // This is 0 when Shine was skipped, and it has to be, since the small canvas then still
        // holds an older glow. Rich effects and a bloom of intensity 2 give 0.28 + 0.24 = 0.52.
        program.Set("glow", (isRich ? usualGlow : 0) + (bloom.Alive()?.intensity ?? 0) * 0.12f);
        program.Set("rich", isRich ? 1 : 0);
        program.Set("smoothing", QualityLook.Now.HasSmoothEdges && view.Camera.isMultisampled ? 1 : 0);
        program.Set("sun", isRich ? SunIn(view) : Vector3.Zero);
        triangle.Draw();
        Rlgl.ActiveTextureSlot(0);
    }

    public void DrawFrost(Camera camera, Rect part)
    {
        if (camera.Object.Get<FrostVignette>() is not { IsActive: true, amount: > 0 } frost) return;

        CardState.Flat();
        var program = brush.Use("screen.vert", "frost.frag");
        land.Describe(program, null);
        program.Set("amount", frost.amount);
        program.Set("aspect", part.Width / part.Height);
        triangle.Draw();
    }

    public void Dispose()
    {
        scene?.Dispose();
        small?.Dispose();
        smaller?.Dispose();
    }

    /// <summary>Adds the glow. Each pass of the blur makes it wider.</summary>
    void Shine(Bloom? bloom)
    {
        small!.Use();
        var program = brush.Use("screen.vert", "bright.frag");
        program.Set("picture", 0, scene!.Texture);
        program.Set("pixel", new Vector2(0.5f / small.Width, 0.5f / small.Height));
        program.Set("threshold", bloom.Alive() is { } strong ? Math.Clamp(strong.threshold, 0.55f, 1) : 1);
        triangle.Draw();
        // Half the iterations, but 1 to 4 rounds: 1 gives 1, 6 gives 3 and 20 gives 4. Each round
        // ends in the small canvas, where Finish looks for the glow.
        for (int i = 0; i < Math.Clamp((bloom.Alive()?.iterations ?? 1) / 2, 1, 4); i++)
        {
            Blur(small, smaller!, new(1f / small.Width, 0));
            Blur(smaller!, small, new(0, 1f / small.Height));
        }
    }

    void Blur(Canvas from, Canvas to, Vector2 pixel)
    {
        to.Use();
        var program = brush.Use("screen.vert", "blur.frag");
        program.Set("picture", 0, from.Texture);
        program.Set("pixel", pixel);
        triangle.Draw();
    }

    /// <summary>
    /// X and Y are the sun's place in the picture, from 0 to 1 where it is inside, and Z is its
    /// strength. All are zero if the sun is behind the eye or gives no light.
    /// </summary>
    static Vector3 SunIn(CameraView view)
    {
        var air = view.Air;
        var at = Vector4.Transform(new Vector4(view.Eye + air.ToSun * 500, 1), view.ToScreen);
        // Rises from 0 to 1 while the dot product goes from 0.1 to 0.7. At 0.4 it is 0.5, which
        // the smooth curve below leaves at 0.5, so the strength is 0.275.
        float facing = Math.Clamp((Vector3.Dot(view.Camera.Object.Forward, air.ToSun) - 0.1f) / 0.6f, 0, 1);
        return at.W <= 0 || air.SunLight == Vector3.Zero
            ? Vector3.Zero : new(at.X / at.W / 2 + 0.5f, at.Y / at.W / 2 + 0.5f, 0.55f * facing * facing * (3 - 2 * facing));
    }

    static void Fit(ref Canvas? canvas, int width, int height, RenderTextureKind kind)
    {
        (width, height) = (Math.Max(width, 1), Math.Max(height, 1));
        // Canvases are replaced only when the size changes. The kind is not compared, so a field
        // must be given the same kind in each call.
        if (canvas?.Width == width && canvas.Height == height) return;
        canvas?.Dispose();
        canvas = new Canvas(width, height, kind);
    }
}
