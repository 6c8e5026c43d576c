using System.Numerics;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Creates the draw list for all widgets of an interface, back to front. The list is kept if nothing has changed.</summary>
sealed class InterfacePainter
{
    /// <summary>The properties that widgets inherit from the objects above.</summary>
    readonly record struct Around(float Alpha, int? Panel, Rect Shown, Cutout? Cutout, float Sunk, bool IsOff)
    {
        public int PanelDepth => Panel ?? 0;
    }

    /// <summary>A picture through which widgets are visible, and its place on the screen.</summary>
    readonly record struct Cutout(string Picture, Rect Place);

    /// <summary>The look of a widget in this picture. The version changes with everything that the other values do not contain.</summary>
    readonly record struct Look(string? Sprite, Colour? Tint, Matrix3x2 Place, Vector2 Size, int Version);

    /// <summary>Something to draw: a widget, or a model between widgets.</summary>
    readonly record struct Item(Widget? Widget, Renderer? Model, int Depth, int Order, Around Around, Look Look)
    {
        /// <summary>Sorts back to front: by panel, then by depth, then by the order in the tree.</summary>
        public static int Compare(Item a, Item b) => (a.Around.PanelDepth, a.Depth, a.Order).CompareTo((b.Around.PanelDepth, b.Depth, b.Order));
    }

    /// <summary>A radius that clips nothing.</summary>
    const float everywhere = 1000;

    readonly SpriteSheet sheet = new();
    readonly DrawList list = new();
    readonly Brush brush;
    readonly WidgetPainter widgets;
    List<Item> items = [], painted = [];
    readonly PropertyBlock block = new();
    Matrix4x4 toScreen, fromScreen;
    Vector2 screen;
    bool needsSorting;

    public InterfacePainter()
    {
        brush = new Brush(list, sheet);
        widgets = new WidgetPainter(brush, sheet);
    }

    public DrawList Paint(Interface root)
    {
        var size = new Vector2(Screen.Width, Screen.Height);
        if (size != screen) sheet.BeginAnew(); // all sprites have a different size now
        screen = size;

        float scale = Interface.PixelsPerUnit;
        toScreen = Matrix4x4.CreateTranslation(-root.Object.Position) * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(new(size / 2, 0));
        Matrix4x4.Invert(toScreen, out fromScreen);
        (items, painted) = (painted, items);
        items.Clear();
        needsSorting = false;
        Collect(root.Object, new Around(1, null, new Rect(0, 0, size.X, size.Y), null, 0, false));
        if (needsSorting) items.Sort(Item.Compare);
        if (CollectionsMarshal.AsSpan(items).SequenceEqual(CollectionsMarshal.AsSpan(painted))) return list;

        if (FitsOnSheet() || FitsOnSheet()) return list; // the sheet was full and has been cleared

        while (sheet.Grow() && !FitsOnSheet()) { }
        return list;
    }

    /// <summary>
    /// Draws everything. Returns false if the sprite sheet became full, because it was cleared and earlier widgets have to be drawn again.
    /// </summary>
    bool FitsOnSheet()
    {
        int beginnings = sheet.Beginnings;
        PaintAll();
        return sheet.Beginnings == beginnings;
    }

    void PaintAll()
    {
        brush.Begin();
        int queue = Material.QueueOfClear;
        bool isAfterModel = false;
        foreach (ref readonly var item in CollectionsMarshal.AsSpan(items))
            if (item.Model.Alive() is { } model)
            {
                if (!isAfterModel) queue++;
                isAfterModel = true;
                Clip(model, queue, item.Around.Shown);
            }
            else if (item.Widget.Alive() is { } widget)
            {
                if (isAfterModel) brush.BeginQueue(queue);
                isAfterModel = false;
                Paint(widget, item);
            }
    }

    /// <summary>Clips a model. Materials with their own queue keep it and are drawn over all widgets.</summary>
    void Clip(Renderer model, int queue, Rect shown)
    {
        model.QueueAmongWidgets = model.materials.Length == 0 || model.materials[0].renderQueue == Material.QueueOfClear ? queue : null;
        Vector3 low = Vector3.Transform(new(shown.Min, 0), fromScreen), high = Vector3.Transform(new(shown.Max, 0), fromScreen);
        model.ReadBlock(block);
        block.Set("_Clip", 1);
        block.Set("_ClipCorners", new Vector4(low.X, low.Y, high.X, high.Y));
        if (!block.TryVector(ShaderName.Id("_ClipCircle"), out _)) block.Set("_ClipCircle", new Vector4(0, 0, everywhere, 0));
        model.SetBlock(block);
    }

    void Collect(SceneObject o, Around around)
    {
        if (!o.IsActive) return;

        Collect(o, o.Get<Widget>(), o.Get<Panel>(), o.Get<Button>(), around);
    }

    void Collect(SceneObject o, Widget? widget, Panel? panel, Button? button, Around around)
    {
        if (panel is not null) around = around with { Alpha = around.Alpha * panel.alpha, Panel = Math.Max(around.Panel ?? int.MinValue, panel.depth) };
        if (widget is not null) around = around with { Alpha = around.Alpha * widget.alpha };
        if (around.Alpha <= 0) return;

        if (widget is not null && !Add(widget, button, ref around)) return;
        if (panel is { clip: true })
        {
            var shown = OnScreen(panel.WorldRect);
            around = around with { Shown = around.Shown.Within(shown), Cutout = panel.clipPicture == "" ? around.Cutout : new(panel.clipPicture, shown) };
        }

        if (o.Get<Renderer>() is { Enabled: true } model)
        {
            (model.Alive() as ParticleRenderer)?.ShowAmongWidgets(around.Alpha);
            Add(new Item(null, model, widget?.depth ?? 0, items.Count, new(1, around.Panel, around.Shown, null, 0, false), default));
        }
        for (int i = 0; i < o.Children.Count; i++) Collect(o.Children[i], around);
    }

    /// <summary>
    /// Adds a widget with everything below it, unless it is out of view. Descendants are expected to extend beyond a widget by its own size
    /// at most. Widgets without a width or height only group others and are always added.
    /// </summary>
    bool Add(Widget widget, Button? button, ref Around around)
    {
        var (state, sprite, tint) = button is null ? (ButtonState.Normal, null, null) : button.Look;
        if (button?.RisesBy is { } rises and not 0) around = around with { Sunk = around.Sunk - rises * Interface.PixelsPerUnit };
        var world = widget.Object.ToWorld * toScreen;
        var place = new Matrix3x2(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42 - around.Sunk);
        var reach = widget.PlacedSize * MathF.Max(MathF.Abs(place.M11) + MathF.Abs(place.M21), MathF.Abs(place.M12) + MathF.Abs(place.M22)) * 1.5f;
        if (reach is { X: > 0, Y: > 0 } && !Touches(around.Shown, new(place.M31, place.M32), reach)) return false;

        if (state == ButtonState.Disabled) around = around with { IsOff = true };
        if (widget.Enabled && widget.LookVersion is > 0 and var version)
        {
            string? shown = (widget as Sprite)?.NameFor(state, sprite);
            Add(new Item(widget, null, widget.depth, items.Count, around, new(shown, tint, place, widget.PlacedSize, version)));
            if (button is not null && shown is not null && Surface.Find(shown) is { Sinks: > 0 } surface)
                around = around with { Sunk = around.Sunk + surface.Sinks * Interface.PixelsPerUnit };
        }
        return true;
    }

    void Add(in Item item)
    {
        needsSorting |= items.Count > 0 && (items[^1].Around.PanelDepth, items[^1].Depth) != (item.Around.PanelDepth, item.Depth);
        items.Add(item);
    }

    static bool Touches(Rect shown, Vector2 middle, Vector2 reach) =>
        middle.X + reach.X >= shown.X && middle.X - reach.X <= shown.Max.X && middle.Y + reach.Y >= shown.Y && middle.Y - reach.Y <= shown.Max.Y;

    Stencil? StencilFor(Widget widget, in Item item)
    {
        if (item.Around.Cutout is { } cutout) return widgets.StencilOf(cutout.Picture, cutout.Place);
        if (widget is not Sprite { Circle: { Z: > 0 and < everywhere } circle }) return null;

        Vector2 middle = new(circle.X, circle.Y), reach = new(circle.Z);
        return widgets.RoundStencil(OnScreen(Rect.Between(middle - reach, middle + reach)));
    }

    Rect OnScreen(Rect world)
    {
        Vector3 a = Vector3.Transform(new(world.Min, 0), toScreen), b = Vector3.Transform(new(world.Max, 0), toScreen);
        return Rect.Between(new(MathF.Round(a.X), MathF.Round(a.Y)), new(MathF.Round(b.X), MathF.Round(b.Y)));
    }

    void Paint(Widget widget, in Item item)
    {
        float scale = Interface.PixelsPerUnit;
        var around = item.Around;
        var look = item.Look;
        var place = look.Place;
        var half = look.Size / 2;
        bool isPlain = MathF.Abs(place.M11 - scale) < 0.001f && MathF.Abs(place.M22 - scale) < 0.001f && MathF.Abs(place.M12) < 0.001f
            && MathF.Abs(place.M21) < 0.001f;
        var (wide, high) = (half.X * scale, half.Y * scale);
        var box = isPlain
            ? new Box(MathF.Round(place.M31 - wide), MathF.Round(place.M32 - high), MathF.Round(place.M31 + wide), MathF.Round(place.M32 + high))
            : new Box(-MathF.Round(wide), -MathF.Round(high), MathF.Round(wide), MathF.Round(high));
        brush.Take(around.Shown, isPlain ? null : Matrix3x2.CreateScale(1 / scale) * place, StencilFor(widget, item));
        widgets.Paint(widget, new(box, scale, place, around.Alpha, around.IsOff, look.Sprite, look.Tint));
    }
}
