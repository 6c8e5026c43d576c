namespace Modeller.Icons;

/// <summary>Pages with all pictures of the atlas and their names, big and as small as they get, for people to look at.</summary>
static class IconSheet
{
    const int Columns = 13, Rows = 8, Cell = 146, Caption = 16, Small = 28;

    public static void Save(Atlas atlas, Inks inks, string folder)
    {
        int page = 0;
        foreach (string[] names in atlas.Names.OrderBy(name => name.Contains('/')).Chunk(Columns * Rows))
        {
            var background = (inks["2B6C72"], inks["16393F"]);
            int height = (names.Length + Columns - 1) / Columns * (Cell + Caption);
            var sheet = Pixels.Paint(Columns * Cell, height, (_, y) => new Vector4(Vector3.Lerp(background.Item1, background.Item2, (float)y / height), 1));
            for (int i = 0; i < names.Length; i++) Draw(sheet, atlas, names[i], i % Columns * Cell, i / Columns * (Cell + Caption));
            sheet.SavePng(Path.Combine(folder, $"icons {++page}.png"));
        }
    }

    static void Draw(Picture sheet, Atlas atlas, string name, int left, int top)
    {
        const int most = Cell - 18;
        var spot = atlas[name];
        int longest = Math.Max(spot.W, spot.H);
        sheet.Put(atlas.Scaled(name, spot.W * most / longest, spot.H * most / longest), left + 9, top + 4);
        if (spot.W == spot.H) sheet.Put(atlas.Scaled(name, Small, Small), left + Cell - Small - 1, top + Cell - Small - 8);
        Letters.Write(sheet, name, left + Math.Max(0, (Cell - name.Length * Letters.Advance) / 2), top + Cell - 2);
    }
}
