using System.Numerics;

namespace Modeller.Icons;

/// <summary>Makes the one picture that holds all sprites of the interface, and the list of where each lies.</summary>
static class IconMaker
{
    const int IconPixels = 128, SignPixels = 96, SurfacePixelsPerUnit = 3;

    public static void Make(string source, string made) => Draw(source).Save(Path.Combine(made, "ui"));

    /// <summary>Pictures of all sprites with their names.</summary>
    public static void MakeSheets(string source, string folder) => new IconSheet(Draw(source), new Inks(Lines(source, "colours.txt"))).Save(folder);

    static Atlas Draw(string source)
    {
        var inks = new Inks(Lines(source, "colours.txt"));
        var painter = new Painter(inks);
        var things = new PictureBook(Lines(source, "things.txt"), new Vector2(64, 64), inks).Drawings;
        var animals = new PictureBook(Lines(source, "animals.txt"), new Vector2(160, 112), inks).Drawings;
        var names = Pairs(source, "names.txt").ToList();

        var entries = things.SelectMany(thing => new Func<Entry>[]
            {
                () => new(thing.Key, painter.Sticker(thing.Value, IconPixels, IconPixels)),
                () => new("sign/" + thing.Key, Painter.Sign(thing.Value, SignPixels, SignPixels)),
            })
            .Concat(animals.SelectMany(animal => new Func<Entry>[]
            {
                () => new("dino/" + animal.Key, painter.Sticker(animal.Value, 480, 336, outline: 1.5f)),
                () => new("shade/" + animal.Key, Painter.Silhouette(animal.Value, 320, 224)),
            }))
            .Concat(Pairs(source, "surfaces.txt").Select(pair => new Func<Entry>(() => Panel(pair.Name, new Surface(pair.Text, inks)))));

        var atlas = new Atlas(entries.AsParallel().AsOrdered().Select(make => make()));
        foreach (var (name, sprite) in names) atlas.Name(name, sprite);
        return atlas;
    }

    static Entry Panel(string name, Surface surface)
    {
        const int scale = SurfacePixelsPerUnit;
        var (left, top, right, bottom) = surface.Outside();
        int width = (int)((left + surface.Size.X + right) * scale), height = (int)((top + surface.Size.Y + bottom) * scale);
        Picture own = new(width, height), light = new(width, height);
        for (int i = 0; i < own.Pixels.Length; i++)
        {
            var seen = surface.At(new Vector2(i % width + .5f, i / width + .5f) / scale - new Vector2(left, top), scale);
            own.Pixels[i] = surface.TakesColour ? new Vector4(new Vector3(seen.Own), seen.Alpha) : new Vector4(seen.Fixed, seen.Alpha);
            light.Pixels[i] = new Vector4(seen.Fixed, 0);
        }

        float corner = surface.Corner;
        var sprite = new Sprite(0, 0, 0, 0)
        {
            Scale = scale,
            Borders = [.. new[] { left, top, right, bottom }.Select(outside => (int)((outside + corner) * scale))],
            Outside = left + top + right + bottom == 0 ? null : [left * scale, top * scale, right * scale, bottom * scale],
            Round = surface.IsRound ? true : null,
        };
        return surface.TakesColour ? new(name, sprite, own, light) : new(name, sprite, own);
    }

    /// <summary>Lines of "NAME: TEXT".</summary>
    static IEnumerable<(string Name, string Text)> Pairs(string source, string file) =>
        Lines(source, file).Select(line => line.Split(": ", 2, StringSplitOptions.TrimEntries)).Select(pair => (pair[0], pair[1]));

    static IEnumerable<string> Lines(string source, string file) =>
        File.ReadLines(Path.Combine(source, file)).Where(line => line.Trim() != "" && !line.StartsWith("//", StringComparison.Ordinal));
}
