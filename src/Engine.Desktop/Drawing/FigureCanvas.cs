using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Draws models among widgets at twice their size into a canvas and copies it to the screen, so that they look as smooth as the text beside
/// them at every quality level.
/// </summary>
sealed class FigureCanvas(Brush brush, ScreenTriangle triangle) : IDisposable
{
    const int finer = 2;

    static readonly int clipCorners = ShaderName.Id("_ClipCorners");

    Canvas? canvas;
    Rect place;

    /// <summary>How solid the models of this queue are. They are copied as one picture, and fade as one.</summary>
    float left;

    public bool IsOpen { get; private set; }

    /// <summary>Starts to draw into the canvas if there are solid models in this queue.</summary>
    public void Open(CameraView view, int queue)
    {
        if (PlaceOf(view, queue) is not { Width: > 0, Height: > 0 } needed) return;

        place = needed;
        IsOpen = true;
        var all = view.Camera.Pixels;
        Clear(all, (int)place.Width * finer, (int)place.Height * finer);
        Rlgl.Viewport((int)(all.X - place.X) * finer, (int)(all.Y - place.Y) * finer, (int)all.Width * finer, (int)all.Height * finer);
    }

    /// <summary>Creates the canvas before a page opens, because that takes a while.</summary>
    public void Prepare(CameraView view)
    {
        var all = view.Camera.Pixels;
        if (!Fits(all)) Clear(all, (int)all.Width * finer, (int)all.Height * finer);
    }

    /// <summary>Copies the canvas to the screen.</summary>
    public void Close(CameraView view)
    {
        if (!IsOpen) return;

        IsOpen = false;
        Rlgl.DisableFramebuffer();
        Aim(place);
        CardState.Flat();
        CardState.Write(alpha: false);
        var program = brush.Use("screen.vert", "figure.frag");
        program.Set("used", place.Size * finer / new Vector2(canvas!.Width, canvas.Height));
        program.Set("left", left);
        program.Set("picture", 0, canvas.Texture);
        triangle.Draw();
        Aim(view.Camera.Pixels);
    }

    public void Dispose() => canvas?.Dispose();

    bool Fits(Rect all) => canvas is not null && canvas.Width >= (int)all.Width * finer && canvas.Height >= (int)all.Height * finer;

    /// <summary>Starts to draw into a part of the canvas.</summary>
    void Clear(Rect all, int width, int height)
    {
        if (!Fits(all))
        {
            canvas?.Dispose();
            canvas = new Canvas((int)all.Width * finer, (int)all.Height * finer, RenderTextureKind.ColourAndDepth);
        }
        canvas!.Use();
        Rlgl.Scissor(0, 0, width, height);
        CardState.Write();
        CardState.Solid();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    static void Aim(Rect at)
    {
        Rlgl.Viewport((int)at.X, (int)at.Y, (int)at.Width, (int)at.Height);
        Rlgl.Scissor((int)at.X, (int)at.Y, (int)at.Width, (int)at.Height);
    }

    /// <summary>The area in whole pixels that the models of a queue may cover. Null without solid models.</summary>
    Rect? PlaceOf(CameraView view, int queue)
    {
        left = 1;
        var all = view.Camera.Pixels;
        var low = new Vector2(float.MaxValue);
        var high = new Vector2(float.MinValue);
        bool hasSolid = false;
        foreach (ref readonly var model in view.Blended)
        {
            if (model.Queue != queue) continue;

            hasSolid |= !model.Material.IsBlended;
            left = MathF.Min(left, 1 - model.Material.Dithering);
            var (min, max) = Room(model).Through(view.ToScreen);
            (low, high) = (Vector2.Min(low, min.AsVector2()), Vector2.Max(high, max.AsVector2()));
        }
        if (!hasSolid) return null;

        foreach (ref readonly var quads in view.Quads.Batches)
        {
            if (quads.Queue != queue) continue;

            foreach (ref readonly var corner in view.Quads.Vertices.Slice(quads.First, quads.Count)) // particles can be anywhere
            {
                var at = Vector3.Transform(corner.Place, view.ToScreen).AsVector2();
                (low, high) = (Vector2.Min(low, at), Vector2.Max(high, at));
            }
        }
        return Rect.Between(Vector2.Round(all.Centre + low * all.Size / 2), Vector2.Round(all.Centre + high * all.Size / 2)).Within(all);
    }

    /// <summary>The area of a model with a margin for moving wings and tails, limited by the panel around it.</summary>
    static Bounds Room(in SeenModel model)
    {
        var bounds = model.Renderer.Bounds;
        var room = Bounds.Around(bounds.Centre, new Vector3(MathF.Max(bounds.Size.X, bounds.Size.Y) * 1.05f));
        if (!model.Material.keywords.Contains("_SOFT_CLIP_ON") || model.Renderer.Block is not { } block || !block.TryVector(clipCorners, out var clip))
            return room;

        return new(room.ClosestPoint(new(clip.X, clip.Y, 0)), room.ClosestPoint(new(clip.Z, clip.W, 0)));
    }
}
