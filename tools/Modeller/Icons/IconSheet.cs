/*
 * Lays the atlas's names out on pages of 13 × 8 cells and saves each page as a numbered PNG. A
 * cell shows the picture scaled to fit, a small copy in the corner if it is square, and the name
 * below.
 */
namespace Modeller.Icons;

/// <summary>Pages with all pictures of the atlas and their names, big and as small as they get, for people to look at.</summary>
static class IconSheet
{
    const int columns = 13, rows = 8, cell = 146, caption = 16, small = 28;

    public static void Save(Atlas atlas, Inks inks, string folder)
    {
        int page = 0;
        // Plain names come before those with a slash; the sort is stable, so both groups keep the
        // atlas's order.
        foreach (string[] names in atlas.Names.OrderBy(name => name.Contains('/')).Chunk(columns * rows))
        {
            var background = (inks["2B6C72"], inks["16393F"]);
            int height = (names.Length + columns - 1) / columns * (cell + caption);
            var sheet = Pixels.Paint(columns * cell, height, (_, y) => new Vector4(Vector3.Lerp(background.Item1, background.Item2, (float)y / height), 1));
            for (int i = 0; i < names.Length; i++) Draw(sheet, atlas, names[i], i % columns * cell, i / columns * (cell + caption));
            sheet.SavePng(Path.Combine(folder, $"icons {++page}.png"));
        }
    }

    static void Draw(Picture sheet, Atlas atlas, string name, int left, int top)
    {
        const int most = cell - 18;
        var spot = atlas[name];
        int longest = Math.Max(spot.W, spot.H);
        // The longer side becomes 128 pixels: 720 × 576 turns into 128 × 102.
        sheet.Put(atlas.Scaled(name, spot.W * most / longest, spot.H * most / longest), left + 9, top + 4);
        if (spot.W == spot.H) sheet.Put(atlas.Scaled(name, small, small), left + cell - small - 1, top + cell - small - 8);
        // A name of more than 18 letters starts at the cell's left edge and runs on to the right.
        Letters.Write(sheet, name, left + Math.Max(0, (cell - name.Length * Letters.Advance) / 2), top + cell - 2);
    }
}
