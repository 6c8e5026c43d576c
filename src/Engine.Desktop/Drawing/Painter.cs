/*
 * Draws the whole picture of the window: Begin once, Draw for each camera, then End with the
 * widgets that lie above all. Draw first makes the shadow map and the reflection on canvases of
 * their own, then opens the camera's target and draws solid models, land and sky, and after them
 * everything transparent in the order of its queues. The painters share one brush, so a pass that
 * changes its matrix and eye must put them back. They also share the state of the graphics card,
 * which Close brings to rest after each camera.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws the pictures of the game's cameras in the window.</summary>
sealed class Painter : IPainter, IDisposable
{
    const float coveringDistance = 20;

    readonly CardStore card = new();
    readonly ShaderStore shaders = new();
    readonly ScreenTriangle triangle = new();
    readonly Brush brush;
    readonly ModelPainter models;
    readonly SkyPainter sky;
    readonly FlatPainter flat;
    readonly LandPainter land;
    readonly QuadPainter quads;
    readonly EffectPainter effects;
    readonly FigureCanvas figures;
    readonly Rehearsal rehearsal;
    readonly Action? beginEarly = GraphicsCard.BeginEarly;
    /// <summary>
    /// Both canvases are made when first needed, and made again when their size has to change.
    /// </summary>
    ShadowMap? shadow;
    Canvas? mirror;

    readonly Colour ground;

    public bool WantsPicture { get; set; } = true;

    /// <param name="ground">What the window shows while no camera draws.</param>
    public Painter(Colour ground)
    {
        this.ground = ground;
        // The brush comes first because most painters hold it. Models and land must exist before
        // the quads, the effects and the rehearsal that are given them.
        brush = new Brush(card, shaders);
        models = new ModelPainter(brush);
        sky = new SkyPainter(brush, triangle);
        flat = new FlatPainter(card, shaders);
        land = new LandPainter(brush);
        quads = new QuadPainter(brush, models);
        effects = new EffectPainter(brush, triangle, land);
        figures = new FigureCanvas(brush, triangle);
        rehearsal = new Rehearsal(brush, models, land, quads);
    }

    public void Begin()
    {
        Raylib.BeginDrawing();
        // Sends off what the library has gathered, before the calls below change the card's state
        // behind its back.
        Rlgl.DrawRenderBatchActive();
        CardState.TurnInsideOut(false);
        // A scissor that is still on would confine the fill to its rectangle.
        Rlgl.DisableScissorTest();
        Surface.Fill(ground);
        card.NextPicture();
        flat.Begin();
    }

    public void Draw(CameraView view)
    {
        // Otherwise a view without shadows would use the map of the camera before it.
        brush.Shadow = null;
        brush.Begin(view);
        if (view.ToShadow is { } toShadow) DrawShadows(view, toShadow);

        if (QualityLook.Now.HasMirror) DrawMirror(view);
        bool hasEffects = EffectPainter.IsNeededFor(view.Camera);
        // Shadows and mirror leave their own canvases selected, so the camera's target can be
        // chosen only after them.
        Open(view, hasEffects);
        CardState.Solid();
        DrawSolid(view);
        // Only for a camera that shows the sky and draws to the window. By now DrawSolid has put
        // the plants of the view into the instance buffer.
        if (Pictures.IsHidden && view.Camera is { clears: ClearMode.Sky, target: null }) rehearsal.InWorld(view);
        DrawInLayers(view);
        if (hasEffects) effects.Finish(view, view.Camera.Pixels);
        effects.DrawFrost(view.Camera, view.Camera.Pixels);
        if (Pictures.IsHidden && view.Camera is { SeesWidgets: true, isOrthographic: true, target: null })
        {
            rehearsal.AmongWidgets();
            figures.Prepare(view);
            Rlgl.DisableFramebuffer();
            flat.Rehearse();
        }
        Close();
    }

    public void End(DrawList overAll)
    {
        flat.Draw(overAll);
        // Puts back the viewport, shader and textures before the library ends the picture with
        // calls of its own.
        Close();
        CardState.TurnInsideOut(); // the library counts the other way round
        Raylib.EndDrawing();
    }

    /// <summary>
    /// Called only for what it does to the store of the card; the id itself is not needed.
    /// </summary>
    public void Prepare(Texture texture) => card.IdOf(texture);

    public void Prepare(Mesh mesh) => card.Expect(mesh);

    public Texture Capture()
    {
        var image = Surface.Read();
        var pixels = new Rgba[image.Width * image.Height];
        unsafe
        {
            // The dots are copied because UnloadImage frees the memory behind image.Data. The
            // image must hold four bytes per dot, as Rgba does.
            new ReadOnlySpan<Rgba>(image.Data, pixels.Length).CopyTo(pixels);
        }
        var picture = new Texture(image.Width, image.Height, pixels);
        Raylib.UnloadImage(image);
        return picture;
    }

    /// <summary>
    /// The stores of shaders and card contents go last, after the painters that draw with them.
    /// </summary>
    public void Dispose()
    {
        shadow?.Dispose();
        mirror?.Dispose();
        flat.Dispose();
        land.Dispose();
        quads.Dispose();
        effects.Dispose();
        figures.Dispose();
        rehearsal.Dispose();
        shaders.Dispose();
        card.Dispose();
    }

    /// <summary>The ground costs the most to draw: it comes early, but after what covers much of it.</summary>
    void DrawSolid(CameraView view)
    {
        // Needs the solid models sorted from near to far, since the search ends at the first one
        // that is too distant. With distances of 5, 12, 31 and 40, near becomes 2: two models are
        // drawn before the land and two after it.
        int near = 0;
        while (near < view.Solid.Length && view.Solid[near].Distance < coveringDistance) near++;
        models.Draw(view.Solid[..near]);
        foreach (var seen in view.Land)
        {
            land.DrawPlants(seen);
            land.DrawGround(seen);
        }
        beginEarly?.Invoke();
        models.Draw(view.Solid[near..]);
        beginEarly?.Invoke();
        if (view.Camera.clears != ClearMode.Sky) return;

        var weather = Sky.Now.Alive();
        // The sky follows the solid things, so that what they cover need not be painted.
        sky.DrawHeaps(weather?.clouds ?? 0);
        CardState.ShowBothSides();
        if (weather.Alive() is { } air) sky.DrawWhatFlies(air);
        sky.Draw(weather?.clouds ?? 0);
        CardState.ShowBothSides(false);
    }

    /// <summary>Draws transparent models and widgets in the order of their queues.</summary>
    void DrawInLayers(CameraView view)
    {
        var list = view.Camera.DrawList;
        if (list is not null) flat.Rewind(list);
        quads.Fill(view.Quads);
        // Two sorted lists, models and quads, are merged: each round takes one item from the list
        // whose next item comes first. The lowest number as lastQueue makes the first item count
        // as a new queue.
        int nextModel = 0, nextQuads = 0, lastQueue = int.MinValue;
        bool hasTrees = false;
        while (nextModel < view.Blended.Length || nextQuads < view.Quads.Batches.Length)
        {
            // Once the quads are used up, the model is taken without a comparison; once the models
            // are, the second half is false. So neither index runs past its end.
            bool isModel = nextQuads == view.Quads.Batches.Length
                || nextModel < view.Blended.Length && ComesFirst(view.Blended[nextModel], view.Quads.Batches[nextQuads]);
            var material = isModel ? view.Blended[nextModel].Material : view.Quads.Batches[nextQuads].Material;
            int queue = isModel ? view.Blended[nextModel].Queue : view.Quads.Batches[nextQuads].Queue;
            if (list is not null && queue != lastQueue)
            {
                // At each new queue, the widgets of lower queues are drawn first, so that they lie
                // beneath its items. The figures of the queue before must be closed by then, or
                // they would land above those widgets.
                figures.Close(view);
                flat.Draw(list, belowQueue: queue);
                if (view.Camera is { SeesWidgets: true, isOrthographic: true, target: null }) figures.Open(view, queue);
                lastQueue = queue;
            }

            // Happens once: before the first item of this queue or a higher one, or after the loop
            // if none comes.
            if (!hasTrees && queue >= Material.QueueOfClear)
            {
                DrawFadingTrees(view); // when the water behind them is there
                hasTrees = true;
            }

            bool isHidden = material.Float("_Unhidden") == 0;
            if (isModel && !material.IsBlended) CardState.Solid(isHidden);
            else CardState.Clear(isHidden);
            // Alpha matters only where the result is laid over something later, in a texture or on
            // the canvas of figures.
            CardState.Write(alpha: view.Camera.target is not null || figures.IsOpen);
            if (!isModel) quads.Draw(view.Quads.Batches[nextQuads++]);
            else if (material.shader == "Water") DrawWater(view, view.Blended[nextModel++]);
            else if (view.Blended[nextModel].IsFading) models.DrawFading(view.Blended[nextModel++]);
            else models.Draw(view.Blended[nextModel++]);
        }
        if (!hasTrees) DrawFadingTrees(view);
        figures.Close(view);
        CardState.Write();
        // Draws what remains of the list above the last queue, or all of it if there was nothing
        // to merge.
        if (list is not null) flat.Draw(list);
    }

    void DrawFadingTrees(CameraView view)
    {
        foreach (var seen in view.Land) land.DrawFadingTrees(seen);
    }

    /// <summary>
    /// Within a queue the farther one comes first, so that the nearer blends over it: a model at 12
    /// precedes quads at 9. At equal distance the model goes first.
    /// </summary>
    static bool ComesFirst(in SeenModel model, in QuadBatch quads) =>
        model.Queue != quads.Queue ? model.Queue < quads.Queue : model.Depth >= quads.Distance;

    /// <summary>Draws the reflection for the nearest water.</summary>
    void DrawMirror(CameraView view)
    {
        if (!TryWaterLevel(view, out float level)) return;

        // Three quarters of each side leave about 56 of 100 dots to draw.
        int width = (int)(view.Camera.Pixels.Width * 0.75f), height = (int)(view.Camera.Pixels.Height * 0.75f);
        // A missing mirror already differs in width, so its height is read only when it exists.
        if (mirror?.Width != width || mirror.Height != height)
        {
            mirror?.Dispose();
            mirror = new Canvas(width, height, RenderTextureKind.ColourAndDepth);
        }
        mirror.Use();
        Rlgl.DisableScissorTest();
        CardState.Solid();
        Rlgl.ClearScreenBuffers();

        // The world is mirrored instead of the camera, which reverses the orientation of all triangles.
        var over = Matrix4x4.CreateScale(1, -1, 1, new Vector3(0, level, 0));
        // A height y becomes 2 * level - y, so with water at 3, a point at 5 lands at 1. The eye
        // is mirrored in the same way, to fit the mirrored world.
        brush.Look(over * view.ToScreen, new(view.Eye.X, 2 * level - view.Eye.Y, view.Eye.Z), isMirrored: true);
        CardState.TurnInsideOut();
        models.Draw(view.Solid);
        // Of the blended models only the fading ones are reflected, drawn as if solid, and without
        // the open part of what is built.
        foreach (ref readonly var model in view.Blended)
            if (model is { IsFading: true, IsOpening: false }) models.Draw(model, isWhole: true);
        foreach (var seen in view.Land)
        {
            land.DrawPlants(seen, withGrass: false);
            land.DrawGround(seen, mirror: level);
        }
        CardState.ShowBothSides();
        sky.Draw(Sky.Now.Alive()?.clouds ?? 0, mirrored: true);
        // The camera's own picture follows, and would be inside out and upside down if these two
        // were not put back.
        CardState.TurnInsideOut(false);
        brush.Look(view.ToScreen, view.Eye);
    }

    /// <summary>
    /// Takes the first water in the list that does not flow, and the top of its bounds as the
    /// level. An eye at or below that level gets no reflection.
    /// </summary>
    static bool TryWaterLevel(CameraView view, out float level)
    {
        level = 0;
        foreach (ref readonly var model in view.Blended)
        {
            if (model.Material.shader != "Water" || Flows(model.Material)) continue;
            level = model.Renderer.Bounds.Max.Y;
            return view.Eye.Y > level;
        }
        return false;
    }

    static bool Flows(Material water) => water.Float("_Flow") != 0;

    void DrawWater(CameraView view, in SeenModel model)
    {
        var program = brush.Use("water.vert", Flows(model.Material) ? "river.frag" : "water.frag");
        // Slots 0 and 1 are taken by Describe below, and the surface begins at 8.
        if (mirror is not null) program.Set("mirror", 2, mirror.Texture);
        land.Describe(program, view.Land.IsEmpty ? null : view.Land[0]);
        program.Set("toWorld", model.Renderer.Object.ToWorld);
        models.SetSurface(program, model.Renderer, model.Material);
        card[model.Mesh].Draw(model.Renderer.Object.ToWorld * brush.ToScreen);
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
        // The matrix is that of the shadows, but the eye remains the camera's.
        brush.Look(toShadow, view.Eye);
        models.Draw(view.Casters, depthOnly: true);
        foreach (var seen in view.LandOfShadows) land.DrawPlants(seen, depthOnly: true);
        // Set only when the map is complete, so that nothing reads it while it is being drawn.
        brush.Shadow = shadow;
        brush.Look(view.ToScreen, view.Eye);
    }

    /// <summary>Selects the camera's part of the screen or its texture, and clears it.</summary>
    void Open(CameraView view, bool hasEffects)
    {
        var camera = view.Camera;
        var part = camera.Pixels;
        // If the effects supply a canvas, the camera draws there from the corner 0, 0 and Finish
        // brings the result to its place. Otherwise it draws straight into its texture or the
        // window.
        if (hasEffects && effects.Open(part) is { } aside)
        {
            aside.Use();
            part = new(0, 0, aside.Width, aside.Height);
        }
        else if (camera.target is { } target) card[target].Use();
        else Rlgl.DisableFramebuffer();

        var (x, y, width, height) = ((int)part.X, (int)part.Y, (int)part.Width, (int)part.Height);
        Rlgl.Viewport(x, y, width, height);
        // Clearing heeds the scissor but not the viewport. Without it, a camera with a part of the
        // window would wipe the rest.
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(x, y, width, height);
        bool hasOnlyWidgets = view.Solid.IsEmpty && view.Blended.IsEmpty && view.Quads.Batches.IsEmpty && view.Land.IsEmpty;
        // Depth need not be cleared for a camera that has only widgets to show.
        if (camera.clears == ClearMode.Nothing || camera.clears == ClearMode.Depth && hasOnlyWidgets) return;

        bool colour = camera.clears != ClearMode.Depth;
        Rgba background = camera.background;
        CardState.Solid();
        // Clearing also heeds what may be written. For ClearMode.Depth, colour and alpha are
        // locked so that the picture beneath survives, and they are released after the clearing.
        CardState.Write(colour, colour);
        Rlgl.ClearColor(background.R, background.G, background.B, background.A);
        Rlgl.ClearScreenBuffers();
        CardState.Write();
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
        CardState.Rest();
    }
}
