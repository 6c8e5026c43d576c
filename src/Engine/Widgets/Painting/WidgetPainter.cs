/*
 * Turns widgets into calls to the brush, using the box, scale and alpha that were worked out for
 * them. A sprite's name is looked up among the surfaces first, which are drawn step by step, and
 * then among the pictures. Shapes and pictures come from the shared sheet, which makes them at the
 * needed pixel size on first use. Making one can clear the sheet, so positions on it are asked for
 * at each drawing and not stored. Boxes have y up, while positions on the sheet have y down.
 */
using System.Numerics;

namespace Engine;

/// <summary>The current appearance of a widget: its box in pixels, the pixels per unit, and inherited properties.</summary>
readonly record struct Appearance(Box Box, float Scale, Matrix3x2 Place, float Alpha, bool IsOff, string? Sprite, Colour? Tint);

/// <summary>Draws each type of widget.</summary>
sealed class WidgetPainter(Brush brush, SpriteSheet sheet)
{
    /// <summary>Pictures above this size are stretched, because they would fill most of the sheet.</summary>
    const int largest = 1600;

    /// <summary>
    /// Pictures whose names start with these take the usual Off colour when they are disabled.
    /// </summary>
    const string signs = "sign/", shades = "shade/";

    /// <summary>
    /// Both come from the palette, with black for a name it does not have.
    /// </summary>
    static readonly PerGame<(Colour Off, Colour Halo)> usual = new(static () => (Named("Faded"), Named("Deep")), lasting: true);

    readonly PictureBook pictures = PictureBook.Of(RunningGame.Current.Setup.Content);

    public void Paint(Widget widget, in Appearance look)
    {
        // The typed variables choose the private overloads; passing the widget itself would call
        // this method again. Other types of widget draw nothing.
        switch (widget)
        {
            case Sprite sprite: Paint(sprite, look); break;
            case Label label: Paint(label, look); break;
            case Picture picture: Paint(picture, look); break;
        }
    }

    void Paint(Sprite sprite, in Appearance look)
    {
        if (look.Sprite is not { Length: > 0 } name || look.Box.Width <= 0 || look.Box.Height <= 0) return;

        brush.With(null, sprite.Colourful);
        // Stays null if neither is set, because a disabled picture chooses its colour later.
        var tint = look.Tint ?? sprite.color;
        if (Surface.Find(name) is { } surface) PaintSurface(surface, sprite, look, Faded(tint ?? Colour.White, look.Alpha));
        else if (pictures.Has(name)) PaintPicture(name, sprite, look, tint);
    }

    /// <summary>
    /// The own colour must already contain the alpha of the appearance.
    /// </summary>
    void PaintSurface(Surface surface, Sprite sprite, in Appearance look, Colour own)
    {
        var box = look.Box;
        // A round fill ignores the steps and draws one plain disc. The brush gets the empty share,
        // so a fillAmount of 0.75 passes 0.25.
        if (sprite.fill == Fill.Round)
        {
            int round = (int)MathF.Min(box.Width, box.Height) / 2;
            brush.Pie(box, brush.Shapes.Fill(round).Uv, 1 - sprite.fillAmount, own);
            return;
        }
        if (sprite.fill != Fill.Whole)
        {
            if (sprite.fillAmount <= 0) return;
            // A bar is never shorter than its shorter side, which leaves room for its round ends:
            // 5% of a 200 x 20 box is drawn 20 wide, not 10.
            box = Filled(box, sprite.fill, sprite.fillAmount, MathF.Min(box.Width, box.Height));
        }

        float scale = look.Scale, corner = (sprite.round ?? surface.Round) * scale;
        foreach (var step in surface.Steps)
        {
            Colour top = step.Top.Of(own), bottom = step.Bottom.Of(own);
            // The own colour is left out because it is faded already; at an alpha of 0.5 it would
            // otherwise drop to 0.25.
            if (!step.Top.IsOwn) top = Faded(top, look.Alpha);
            if (!step.Bottom.IsOwn) bottom = Faded(bottom, look.Alpha);
            if (sprite.gradientTop is { } high) top = Times(top, high);
            if (sprite.gradientBottom is { } low) bottom = Times(bottom, low);
            float a = step.A * scale, b = step.B * scale;
            // Worked out anew for each step, because earlier steps may have changed the box or the
            // corner. A corner of 16 in a box 20 high becomes 10.
            int round = (int)MathF.Min(MathF.Round(corner), MathF.Min(box.Width, box.Height) / 2);
            switch (step.Kind)
            {
                case Surface.StepKind.Shadow:
                    int blur = (int)MathF.Round(a), drop = (int)MathF.Round(b);
                    // The box grows by the margin that the sprite has around its panel. For round
                    // 8, blur 12 and drop 3 the border is 24, half of the 48-pixel sprite.
                    brush.Nine(brush.Shapes.Shadow(round, blur, drop), box.Grown(blur + drop), round + blur + drop + 1, top, bottom, isHollow: true);
                    break;
                // Without corners a single quad is enough.
                case Surface.StepKind.Fill when round == 0: brush.Quad(box, brush.Shapes.Inside, top, bottom); break;
                case Surface.StepKind.Fill: brush.Nine(brush.Shapes.Fill(round), box, round + 1, top, bottom); break;
                case Surface.StepKind.Edge:
                    // An edge keeps at least one pixel at small scales, and the radius is raised
                    // so that the line fits into the border. 1.25 at scale 2 gives 2.5 pixels, a
                    // radius of at least 3 and a key of 20 eighths.
                    float thick = MathF.Max(1, a);
                    round = Math.Max(round, (int)MathF.Ceiling(thick));
                    brush.Nine(brush.Shapes.Edge(round, (int)(thick * 8)), box, round + 1, top, bottom, isHollow: thick < round);
                    break;
                // A lower box matches no case and gets no gloss. At scale 1 and height 40 the
                // strip starts 2 pixels below the top, is 7 high and is inset by 3 at the sides.
                case Surface.StepKind.Gloss when box.Height > 6 * scale:
                    float thickness = MathF.Max(1.6f * scale, box.Height * 0.18f), down = MathF.Round(1.5f * scale), inward = MathF.Round(3 * scale);
                    var shine = new Box(box.Left + inward, box.Top - down - MathF.Round(thickness), box.Right - inward, box.Top - down);
                    int shineRound = (int)MathF.Min(MathF.Round(2 * scale), MathF.Min(shine.Width, shine.Height) / 2);
                    if (shine.Width > 0) brush.Nine(brush.Shapes.Fill(Math.Max(0, shineRound)), shine, shineRound + 1, top, bottom);
                    break;
                case Surface.StepKind.Grow:
                    box = box.Grown(MathF.Round(a));
                    // The radius grows with the box, so that later outlines run parallel to
                    // earlier ones.
                    corner += a;
                    break;
                case Surface.StepKind.Lift: box = box with { Bottom = box.Bottom + MathF.Round(a) }; break;
                case Surface.StepKind.Sink: box = box with { Top = box.Top - MathF.Round(a) }; break;
            }
        }
    }

    /// <summary>Draws a picture as large as fits into the box. Only signs and shadows are coloured.</summary>
    void PaintPicture(string name, Sprite sprite, in Appearance look, Colour? tint)
    {
        bool isSign = name.StartsWith(signs, StringComparison.Ordinal) || name.StartsWith(shades, StringComparison.Ordinal);
        // A disabled sign changes its colour; any other disabled picture keeps its tint and loses
        // half its alpha.
        var colour = look.IsOff && isSign ? usual.Value.Off : tint ?? Colour.White;
        colour = Faded(colour, look.IsOff && !isSign ? look.Alpha * 0.5f : look.Alpha);

        float aspect = pictures.AspectOf(name);
        var box = look.Box;
        // Tiling comes before rounding, and both return before mirroring, fill and gradients are
        // considered.
        if (sprite.tile != Vector2.Zero)
        {
            Repeat(name, sprite.tile * look.Scale, box, colour);
            return;
        }
        if (sprite.round is { } round)
        {
            brush.Quad(box, Rounded(name, (int)box.Width, (int)box.Height, (int)MathF.Round(round * look.Scale)).Uv, colour, colour);
            return;
        }
        var place = Fit(box, aspect);
        // Avoids making an empty sprite and dividing by zero below.
        if (place.Width <= 0 || place.Height <= 0) return;

        var uv = Scaled(name, (int)place.Width, (int)place.Height).Uv;
        // Starts at the right edge and runs backwards: X 0.25 with width 0.5 becomes X 0.75 with
        // width -0.5.
        if (sprite.mirrored) uv = new(uv.Max.X, uv.Y, -uv.Width, uv.Height);
        if (sprite.fill == Fill.Round)
        {
            brush.Pie(place, uv, 1 - sprite.fillAmount, colour);
            return;
        }

        Colour top = colour, low = colour;
        if (sprite.gradientTop is { } above) top = Times(top, above);
        if (sprite.gradientBottom is { } below) low = Times(low, below);
        // A partly filled picture is cropped, not squashed, so it needs no least size.
        var shown = sprite.fill == Fill.Whole ? place : Filled(place, sprite.fill, sprite.fillAmount, 0);
        // Takes the same shares from the sprite as from the box. Filled to 25% from the bottom, it
        // starts 75% down the sprite and uses a quarter of its height. A negative width from
        // mirroring works too.
        var part = new Rect(
            uv.X + uv.Width * (shown.Left - place.Left) / place.Width, uv.Y + uv.Height * (place.Top - shown.Top) / place.Height,
            uv.Width * shown.Width / place.Width, uv.Height * shown.Height / place.Height);
        brush.Quad(shown, part, top, low);
    }

    /// <summary>A stencil that shows widgets only where the picture is opaque.</summary>
    public Stencil? StencilOf(string picture, Rect around)
    {
        if (!pictures.Has(picture)) return null;

        // The stencil covers only the fitted picture, which can be smaller than the given area.
        var place = Fit(new(around.X, around.Y, around.Max.X, around.Max.Y), pictures.AspectOf(picture));
        return new(sheet.Texture, Scaled(picture, (int)place.Width, (int)place.Height).Uv, new(place.Left, place.Bottom, place.Width, place.Height));
    }

    /// <summary>
    /// The radius comes from the width alone.
    /// </summary>
    public Stencil RoundStencil(Rect place) => new(sheet.Texture, brush.Shapes.Fill((int)MathF.Round(place.Width / 2)).Uv, place);

    /// <summary>The largest centred rectangle with this aspect ratio, in whole pixels.</summary>
    static Box Fit(Box box, float aspect)
    {
        // The height follows from the width after it is cut to whole pixels. A 100 x 40 box with
        // aspect 2 gives 80 x 40, moved in by 10.
        int width = (int)MathF.Min(box.Width, box.Height * aspect), height = (int)MathF.Round(width / aspect);
        float left = box.Left + MathF.Round((box.Width - width) / 2), bottom = box.Bottom + MathF.Round((box.Height - height) / 2);
        return new(left, bottom, left + width, bottom + height);
    }

    /// <summary>Repeats a picture. Every second row is shifted by half a step.</summary>
    void Repeat(string name, Vector2 apart, Box box, Colour colour)
    {
        int side = (int)MathF.Round(MathF.Min(apart.X, apart.Y) * 0.41f);
        var uv = Scaled(name, side, (int)MathF.Round(side / pictures.AspectOf(name))).Uv;
        // Goes up to one step past the right and lower sides: a width of 200 with steps of 80
        // gives columns at 0, 80, 160 and 240.
        for (int row = 0; row * apart.Y < box.Height + apart.Y; row++)
            for (int column = 0; column * apart.X < box.Width + apart.X; column++)
            {
                float x = MathF.Round(box.Left + column * apart.X + row % 2 * apart.X / 2), y = MathF.Round(box.Top - row * apart.Y - apart.Y * 0.25f);
                brush.Quad(new(x, y - side, x + side, y), uv, colour, colour);
            }
    }

    SpriteSheet.Sheet Scaled(string name, int width, int height)
    {
        var drawn = pictures.SizeOf(name);
        // A picture is not enlarged on the sheet; the brush stretches it instead. The result can
        // thus be smaller than asked for, and callers use only its position.
        if (width > drawn.Width) (width, height) = drawn;
        var key = new SpriteSheet.Key(name, width, height);
        return sheet.TryGet(key, out var known) ? known : MakeScaled(key, width, height);
    }

    // Apart, because the functions that draw would be created even for known sprites.
    SpriteSheet.Sheet MakeScaled(SpriteSheet.Key key, int width, int height) =>
        sheet.Put(key, width, height, area => pictures.DrawScaled(key.Kind, width, height, area));

    SpriteSheet.Sheet MakeRounded(SpriteSheet.Key key, int width, int height, int round) => sheet.Put(key, width, height, area =>
    {
        pictures.DrawCovering(key.Kind, width, height, area);
        // Must follow the drawing, because it thins the pixels that are already there.
        Shapes.CutRound(area, width, height, round);
    });

    /// <summary>A picture that fills the whole box, with round corners.</summary>
    SpriteSheet.Sheet Rounded(string name, int width, int height, int round)
    {
        // Halves the radius too, so the corners look the same once stretched: 3000 x 2000 with
        // round 24 is made as 1500 x 1000 with round 12.
        if (Math.Max(width, height) > largest) return Rounded(name, width / 2, height / 2, round / 2);

        // The added 1 keeps a radius of 0 apart from the key of the plain scaled picture, whose
        // last number is 0.
        var key = new SpriteSheet.Key(name, width, height, round + 1);
        return sheet.TryGet(key, out var known) ? known : MakeRounded(key, width, height, round);
    }

    void Paint(Picture picture, in Appearance look)
    {
        if (picture.texture is null) return;

        brush.With(picture.texture);
        var colour = Faded(picture.Colour, look.Alpha);
        if (picture.round) brush.Disc(look.Box, picture.part, colour);
        else brush.Quad(look.Box, picture.part, colour, colour);
        // Takes the picture's texture off the brush again, so that it does not stay for the next
        // widget.
        brush.With(null);
    }

    void Paint(Label label, in Appearance look)
    {
        var layout = label.PlacedLayout;
        // The length of the matrix's first row is the scale even if the label is turned.
        float stretch = new Vector2(look.Place.M11, look.Place.M12).Length(), size = layout.Size * stretch, spacing = size * TextLayout.LineSpacing;
        var middle = new Vector2(look.Place.M31, look.Place.M32);
        // Text that is higher than the label stays centred and sticks out evenly; lower text
        // starts at the label's top. A single line is centred instead.
        float boxWidth = label.PlacedSize.X * stretch, top = middle.Y + MathF.Max(label.PlacedSize.Y * stretch, layout.LineCount * spacing) / 2;
        if (layout.LineCount == 1) top = middle.Y + spacing / 2;

        Colour own = look.IsOff ? usual.Value.Off : look.Tint ?? label.Colour;
        foreach (var piece in layout.Pieces)
        {
            float free = boxWidth - layout.WidthOf(piece.Line) * stretch;
            // Half the height of a capital below the middle of the line, so that capitals look
            // centred in it.
            var from = new Vector2(middle.X - boxWidth / 2 + free * label.Alignment + piece.From * stretch,
                top - (piece.Line + 0.5f) * spacing - size * Fonts.CapitalHeight / 2);
            // A piece's own colour wins even over the colour for disabled labels.
            WritePiece(label, piece, from, size, Faded(piece.Colour ?? own, look.Alpha), label.halo * look.Alpha);
        }
    }

    /// <summary>Draws a part of a text. If it is being typed, only the visible letters are drawn, and the last ones fade in.</summary>
    void WritePiece(Label label, in TextLayout.Piece piece, Vector2 from, float size, Colour colour, float halo)
    {
        string text = piece.Text;
        if (label.Appeared is { } appeared)
        {
            // Counts within this piece. With 10.5 letters appeared, a first letter of 4 and 3
            // fading letters, here is 6.5: letters 0 to 2 are written whole, and 3 to 6 get shares
            // of 1, 0.83, 0.5 and 0.17.
            float here = appeared - piece.FirstLetter;
            if (here <= 0) return;
            int whole = (int)Math.Clamp(here - label.FadingLetters, 0, text.Length);
            for (int i = whole; i < Math.Min(text.Length, (int)MathF.Ceiling(here)); i++)
            {
                float share = label.FadingLetters > 0 ? Math.Clamp((here - i) / label.FadingLetters, 0, 1) : 1;
                // Placed after the width of all the text before it, because each fading letter is
                // written alone.
                Write(text[i].ToString(), from + new Vector2(Fonts.Width(text.AsSpan(0, i), label.font.Weight, size), 0), Faded(colour, share), halo * share);
            }
            text = text[..whole];
        }
        Write(text, from, colour, halo);

        void Write(string part, Vector2 place, Colour inked, float shaded)
        {
            if (part == "" || inked.A <= 0) return;
            float width = Fonts.Width(part, label.font.Weight, size);
            // The place is the left end of the baseline, so the box reaches below it by the
            // descent and above it by the full size.
            var covered = new Box(place.X, place.Y - size * Fonts.Descent, place.X + width, place.Y + size);
            brush.Write(new TextRun(part, place, label.font.Weight, size, inked, Faded(usual.Value.Halo, shaded)), covered);
        }
    }

    /// <summary>
    /// Expects a straight direction: Whole and Round would end in the last case, which fills from
    /// the top. The callers deal with both before.
    /// </summary>
    static Box Filled(Box box, Fill fill, float amount, float least)
    {
        float width = MathF.Max(MathF.Min(least, box.Width), MathF.Round(box.Width * amount)),
            height = MathF.Max(MathF.Min(least, box.Height), MathF.Round(box.Height * amount));
        return fill switch
        {
            Fill.FromLeft => box with { Right = box.Left + width },
            Fill.FromRight => box with { Left = box.Right - width },
            Fill.FromBottom => box with { Top = box.Bottom + height },
            _ => box with { Bottom = box.Top - height },
        };
    }

    static Colour Named(string name) => Palette.TryRead(name, out var colour) ? colour : Colour.Black;
    static Colour Faded(Colour colour, float alpha) => colour.WithAlpha(colour.A * alpha);
    static Colour Times(Colour a, Colour b) => new(a.R * b.R, a.G * b.G, a.B * b.B, a.A * b.A);
}
