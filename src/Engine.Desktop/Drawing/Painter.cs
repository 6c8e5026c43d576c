using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws what the game's cameras see into the window.</summary>
sealed class Painter : IPainter, IDisposable
{
    const int showClockwise = 0, showCounterClockwise = 1;

    readonly CardStore card = new();
    readonly ShaderStore shaders = new();
    readonly ScreenTriangle triangle = new();
    readonly Brush brush;
    readonly ModelPainter models;
    readonly SkyPainter sky;
    readonly FlatPainter flat;
    readonly LandPainter land;
    ShadowMap? shadow;

    public bool WantsPicture { get; set; } = true;

    public Painter()
    {
        brush = new Brush(card, shaders);
        models = new ModelPainter(brush);
        sky = new SkyPainter(brush, triangle);
        flat = new FlatPainter(card, shaders);
        land = new LandPainter(brush);
    }

    public void Begin()
    {
        Raylib.BeginDrawing();
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetCullFace(showClockwise);
        Rlgl.DisableScissorTest();
        Rlgl.ClearColor(0, 0, 0, 255);
        Rlgl.ClearScreenBuffers();
        card.NextPicture();
        flat.Begin();
    }

    public void Draw(CameraView view)
    {
        brush.Shadow = null;
        brush.Begin(view);
        if (view.ToShadow is { } toShadow) DrawShadows(view, toShadow);

        Open(view.Camera);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        Rlgl.DisableColorBlend();
        Rlgl.EnableBackfaceCulling();
        models.Draw(view.Solid);
        foreach (var seen in view.Land)
        {
            land.DrawPlants(seen);
            land.DrawGround(seen);
        }
        if (view.Camera.clears == ClearMode.Sky)
        {
            Rlgl.DisableBackfaceCulling();
            sky.Draw(Sky.Now.Alive()?.clouds ?? 0);
            Rlgl.EnableBackfaceCulling();
        }
        DrawInLayers(view);
        Close();
    }

    public void End(DrawList overAll)
    {
        flat.Draw(overAll);
        Close();
        Rlgl.SetCullFace(showCounterClockwise);
        Raylib.EndDrawing();
    }

    public Texture Capture()
    {
        var image = Raylib.LoadImageFromScreen();
        var pixels = new Rgba[image.Width * image.Height];
        unsafe
        {
            new ReadOnlySpan<Rgba>(image.Data, pixels.Length).CopyTo(pixels);
        }
        var picture = new Texture(image.Width, image.Height, pixels);
        Raylib.UnloadImage(image);
        return picture;
    }

    public void Dispose()
    {
        shadow?.Dispose();
        flat.Dispose();
        land.Dispose();
        shaders.Dispose();
        card.Dispose();
    }

    /// <summary>What shines through, and the widgets with the models among them, each at its place in the queue.</summary>
    void DrawInLayers(CameraView view)
    {
        var list = view.Camera.DrawList;
        if (list is not null) flat.Rewind(list);
        foreach (ref readonly var model in view.Blended)
        {
            if (list is not null) flat.Draw(list, belowQueue: model.Material.renderQueue);
            Rlgl.EnableDepthTest();
            Rlgl.EnableBackfaceCulling();
            if (model.Material.IsBlended)
            {
                Rlgl.EnableColorBlend();
                Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
                Rlgl.DisableDepthMask();
            }
            else
            {
                Rlgl.DisableColorBlend();
                Rlgl.EnableDepthMask();
            }
            models.Draw(model);
        }
        Rlgl.EnableDepthMask();
        if (list is not null) flat.Draw(list);
    }

    void DrawShadows(CameraView view, in Matrix4x4 toShadow)
    {
        var look = QualityLook.Now;
        if (shadow?.Size != look.ShadowSize)
        {
            shadow?.Dispose();
            shadow = new ShadowMap(look.ShadowSize, look.ShadowReach);
        }
        shadow.Begin();
        brush.Look(toShadow);
        models.Draw(view.Casters, depthOnly: true);
        foreach (var seen in view.LandOfShadows) land.DrawPlants(seen, depthOnly: true);
        brush.Shadow = shadow;
        brush.Look(view.ToScreen);
    }

    /// <summary>Aims at the camera's part of the screen, or at its texture, and clears what it clears.</summary>
    void Open(Camera camera)
    {
        if (camera.target is { } target) card[target].Use();
        else Rlgl.DisableFramebuffer();

        var part = camera.Pixels;
        var (x, y, width, height) = ((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height);
        Rlgl.Viewport(x, y, width, height);
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, width, height);
        if (camera.clears == ClearMode.Nothing) return;

        bool colour = camera.clears != ClearMode.Depth;
        Rgba background = camera.background;
        Rlgl.EnableDepthMask();
        Rlgl.ColorMask(colour, colour, colour, colour);
        Rlgl.ClearColor(background.R, background.G, background.B, background.A);
        Rlgl.ClearScreenBuffers();
        Rlgl.ColorMask(true, true, true, true);
    }

    static void Close()
    {
        Rlgl.DisableFramebuffer();
        Rlgl.DisableScissorTest();
        Rlgl.Viewport(0, 0, Screen.Width, Screen.Height);
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.EnableColorBlend();
    }
}
