using System.Numerics;

namespace Engine;

/// <summary>A box on the screen in pixels, with y up.</summary>
readonly record struct Box(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;
    public float Height => Top - Bottom;

    public Box Grown(float by) => new(Left - by, Bottom - by, Right + by, Top + by);
}

/// <summary>
/// Adds parts of the sprite sheet to the draw list. Upright ones are clipped here, so that clipping does not need separate draw calls.
/// Rotated ones are clipped by the graphics card.
/// </summary>
sealed class Brush(DrawList list, SpriteSheet sheet)
{
    Matrix3x2 bend;
    bool isBent;
    Rect clip;
    Rect? drawnClip;
    Texture? texture;
    Stencil? stencil;
    float saturation = 1;
    int queue;

    public Shapes Shapes { get; } = new(sheet);

    public void Begin()
    {
        list.Clear();
        drawnClip = null;
        texture = sheet.Texture;
        stencil = null;
        saturation = 1;
        queue = Material.QueueOfClear;
        Use();
    }

    /// <summary>Everything that follows is drawn over the models up to this queue.</summary>
    public void BeginQueue(int next)
    {
        queue = next;
        Use();
    }

    /// <summary>Sets the clipping, the transformation and the stencil for the next widget.</summary>
    public void Take(Rect shown, Matrix3x2? turned, Stencil? through)
    {
        clip = shown;
        isBent = turned.HasValue;
        bend = turned ?? Matrix3x2.Identity;
        if (through == stencil) return;

        stencil = through;
        Use();
    }

    /// <summary>Sets another texture than the sheet, or another saturation.</summary>
    public void With(Texture? other, float colourful = 1)
    {
        var next = other ?? sheet.Texture;
        if (next == texture && colourful == saturation) return;
        texture = next;
        saturation = colourful;
        Use();
    }

    public void Quad(Box box, Rect uv, Colour top, Colour bottom)
    {
        if (box.Width <= 0 || box.Height <= 0 || top.A <= 0 && bottom.A <= 0) return;
        if (isBent)
        {
            Bent(box, uv, top, bottom);
            return;
        }

        float left = MathF.Max(box.Left, clip.X), right = MathF.Min(box.Right, clip.Max.X), low = MathF.Max(box.Bottom, clip.Y),
            high = MathF.Min(box.Top, clip.Max.Y);
        if (left >= right || low >= high) return;

        var cut = new Box(left, low, right, high);
        if (cut != box)
        {
            float u = uv.Width / box.Width, v = uv.Height / box.Height;
            uv = new(uv.X + (left - box.Left) * u, uv.Y + (box.Top - high) * v, (right - left) * u, (high - low) * v);
            (top, bottom) = (top.Toward(bottom, (box.Top - high) / box.Height), top.Toward(bottom, (box.Top - low) / box.Height));
        }
        Show(cut);
        list.Add(new Rect(left, low, right - left, high - low), uv, top, bottom);
    }

    /// <summary>Stretches a shape between its corners, which keep their size. The transparent middle of a hollow shape is not drawn.</summary>
    public void Nine(SpriteSheet.Sheet from, Box box, float corner, Colour top, Colour bottom, bool isHollow = false)
    {
        float pixel = sheet.Pixel;
        float across = MathF.Min(corner, box.Width / 2), along = MathF.Min(corner, box.Height / 2);
        var uv = from.Uv;
        Span<float> x = [box.Left, box.Left + across, box.Right - across, box.Right], y = [box.Top, box.Top - along, box.Bottom + along, box.Bottom];
        Span<float> u = [uv.X, uv.X + across * pixel, uv.Max.X - across * pixel, uv.Max.X],
            v = [uv.Y, uv.Y + along * pixel, uv.Max.Y - along * pixel, uv.Max.Y];
        for (int row = 0; row < 3; row++)
        {
            if (y[row] - y[row + 1] < 0.01f) continue;
            Colour high = top.Toward(bottom, (box.Top - y[row]) / box.Height), low = top.Toward(bottom, (box.Top - y[row + 1]) / box.Height);
            for (int column = 0; column < 3; column++)
                if (!(isHollow && row == 1 && column == 1) && x[column + 1] - x[column] > 0.01f)
                    Quad(new(x[column], y[row + 1], x[column + 1], y[row]), new(u[column], v[row], u[column + 1] - u[column], v[row + 1] - v[row]), high, low);
        }
    }

    /// <summary>Draws a sector of a picture, clockwise from an angle to the top; 0 draws all of it.</summary>
    public void Pie(Box box, Rect uv, float from, Colour colour)
    {
        var middle = new Vector2(box.Left + box.Width / 2, box.Bottom + box.Height / 2);
        Show(isBent ? Around(box) : box);
        for (float at = from; at < 0.9999f;)
        {
            float next = MathF.Min(1, (MathF.Floor(at * 8 + 0.001f) + 1) / 8);
            list.Add([Corner(middle), Corner(OnRim(at)), Corner(OnRim(next))], DrawList.Triangle);
            at = next;
        }

        Vector2 OnRim(float turn)
        {
            var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
            float reach = 1 / MathF.Max(MathF.Abs(sin), MathF.Abs(cos));
            return middle + new Vector2(sin * reach * box.Width / 2, cos * reach * box.Height / 2);
        }

        DrawVertex Corner(Vector2 at) =>
            new(isBent ? Vector2.Transform(at, bend) : at,
                new(uv.X + (at.X - box.Left) / box.Width * uv.Width, uv.Y + (box.Top - at.Y) / box.Height * uv.Height), colour);
    }

    /// <summary>Draws the largest ellipse in a box.</summary>
    public void Disc(Box box, Rect uv, Colour colour)
    {
        const int sides = 48;
        var (middle, half) = (new Vector2(box.Left + box.Width / 2, box.Bottom + box.Height / 2), new Vector2(box.Width, box.Height) / 2);
        Show(isBent ? Around(box) : box);
        for (int i = 0; i < sides; i++) list.Add([Corner(Vector2.Zero), Corner(OnRim(i)), Corner(OnRim(i + 1))], DrawList.Triangle);

        static Vector2 OnRim(int side)
        {
            var (sin, cos) = MathF.SinCos(side * MathF.Tau / sides);
            return new(sin, cos);
        }

        DrawVertex Corner(Vector2 from) =>
            new(isBent ? Vector2.Transform(middle + from * half, bend) : middle + from * half,
                new(uv.X + (0.5f + from.X / 2) * uv.Width, uv.Y + (0.5f - from.Y / 2) * uv.Height), colour);
    }

    /// <summary>Draws one line of text. The box is the area that it covers.</summary>
    public void Write(in TextRun run, Box covered)
    {
        if (covered.Right <= clip.X || covered.Left >= clip.Max.X || covered.Top <= clip.Y || covered.Bottom >= clip.Max.Y) return;
        Show(covered);
        list.Add(run);
    }

    void Bent(Box box, Rect uv, Colour top, Colour bottom)
    {
        Show(Around(box));
        Vector2 a = Vector2.Transform(new(box.Left, box.Top), bend), b = Vector2.Transform(new(box.Right, box.Top), bend);
        Vector2 c = Vector2.Transform(new(box.Right, box.Bottom), bend), d = Vector2.Transform(new(box.Left, box.Bottom), bend);
        list.Add([new(a, uv.Min, top), new(b, new(uv.Max.X, uv.Y), top), new(c, uv.Max, bottom), new(d, new(uv.X, uv.Max.Y), bottom)], DrawList.Quad);
    }

    Box Around(Box box)
    {
        Vector2 a = Vector2.Transform(new(box.Left, box.Top), bend), b = Vector2.Transform(new(box.Right, box.Top), bend);
        Vector2 c = Vector2.Transform(new(box.Right, box.Bottom), bend), d = Vector2.Transform(new(box.Left, box.Bottom), bend);
        Vector2 low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new(low.X, low.Y, high.X, high.Y);
    }

    /// <summary>Sets the clip only for boxes that need one, because every change of it costs a draw call.</summary>
    void Show(Box covered)
    {
        if (!Holds(clip, covered))
        {
            if (drawnClip == clip) return;
            drawnClip = clip;
        }
        else if (drawnClip is not { } now || Holds(now, covered)) return;
        else drawnClip = null;
        Use();
    }

    void Use() => list.Use(new DrawState { Texture = texture, Clip = drawnClip, Saturation = saturation, Queue = queue, Stencil = stencil });

    static bool Holds(Rect outer, Box inner) =>
        inner.Left >= outer.X - 0.01f && inner.Right <= outer.Max.X + 0.01f && inner.Bottom >= outer.Y - 0.01f && inner.Top <= outer.Max.Y + 0.01f;
}
