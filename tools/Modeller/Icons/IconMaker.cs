/*
 * Reads the text files of the source folder, turns sprites, landscapes, lights and portraits into
 * jobs, packs their pictures into an atlas and saves it with the icon and the loading painting. A
 * job paints only when the atlas's constructor asks for its entry, which lets the jobs run in
 * parallel. Second names come last, as they point at spots already placed.
 */
namespace Modeller.Icons;

/// <summary>Makes the one picture that holds all sprites of the interface, and the list of where each lies.</summary>
static class IconMaker
{
    /// <summary>Twice as fine as a screen of 1920 × 1080 needs them at their usual size.</summary>
    const float usualPixelsPerUnit = 2, signPixelsPerUnit = 1.5f;

    public static void Make(string source, string made)
    {
        string folder = Path.Combine(made, "ui");
        var atlas = Draw(source, made);
        atlas.Save(folder);
        GameIcon.Save(atlas, ReadInks(source), Path.Combine(folder, "icon.ico"));
        Dawn.Paint(ReadInks(source)).SavePng(Path.Combine(folder, "dawn.png"));
    }

    /// <summary>Pictures of all sprites with their names.</summary>
    public static void MakeSheets(string source, string made, string folder) => IconSheet.Save(Draw(source, made), ReadInks(source), folder);

    static Atlas Draw(string source, string made)
    {
        var inks = ReadInks(source);
        var painter = new Painter(inks);
        // The files are joined in ordinal order of their names, so the book gets its lines in the
        // same order on any machine.
        var things = new PictureBook(Directory.GetFiles(Path.Combine(source, "pictures")).Order(StringComparer.Ordinal).SelectMany(File.ReadLines), inks);

        // Only a name that is its own original is painted; the others get its spot after packing.
        // Signs are shared separately, by form.
        var stickers = things.Names.Where(name => things.Original(name) == name).Select(name => Job(name, things[name], usualPixelsPerUnit, painter.Sticker));
        var signs = things.Names.Where(name => things.FormOf(name) == name).Select(name => Job("sign/" + name, things[name], signPixelsPerUnit, Painter.Sign));
        var views = Pairs(source, "landscapes.txt").Select(pair => Job(pair.Name, new Landscape(pair.Text, inks).Paint));
        var lights = new[] { Job("glow", Lights.Glow), Job("vignette", Lights.Vignette), Job("beam", Lights.Beam) };

        var portraits = new Portraits(made, inks["ink"], [.. Pairs(source, "heads.txt")]).All();

        var atlas = new Atlas(stickers.Concat(signs).Concat(views).Concat(lights).Concat(portraits).AsParallel().AsOrdered().Select(make => make()));
        foreach (string name in things.Names)
        {
            if (things.Original(name) != name) atlas.Name(name, things.Original(name));
            if (things.FormOf(name) != name) atlas.Name("sign/" + name, "sign/" + things.FormOf(name));
        }
        // Runs after the loop, so a line can refer to names given there or on an earlier line. A
        // name that is already taken throws.
        foreach (var (name, sprite) in Pairs(source, "names.txt")) atlas.Name(name, sprite);
        return atlas;
    }

    /// <summary>
    /// Fractions of a pixel are dropped. A drawing of 64 units gives 128 pixels as a sticker and 96
    /// as a sign.
    /// </summary>
    static Func<Entry> Job(string name, Drawing drawing, float pixelsPerUnit, Func<Drawing, int, int, Picture> paint) =>
        Job(name, () => paint(drawing, (int)(drawing.Size.X * pixelsPerUnit), (int)(drawing.Size.Y * pixelsPerUnit)));

    static Func<Entry> Job(string name, Func<Picture> paint) => () => new(name, paint());

    static Inks ReadInks(string source) => new(Lines(source, "colours.txt"));

    /// <summary>Lines of "NAME: TEXT".</summary>
    static IEnumerable<(string Name, string Text)> Pairs(string source, string file) =>
        Lines(source, file).Select(line => line.Split(": ", 2, StringSplitOptions.TrimEntries)).Select(pair => (pair[0], pair[1]));

    /// <summary>
    /// An indented // is not skipped but counts as text.
    /// </summary>
    static IEnumerable<string> Lines(string source, string file) =>
        File.ReadLines(Path.Combine(source, file)).Where(line => line.Trim() != "" && !line.StartsWith("//", StringComparison.Ordinal));
}
