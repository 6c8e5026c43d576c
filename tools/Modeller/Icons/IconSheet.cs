using System.Numerics;

namespace Modeller.Icons;

/// <summary>Pictures of all sprites with their names, drawn from the atlas just as the game draws them, for people to look at.</summary>
sealed class IconSheet(Atlas atlas, Inks inks)
{
    const int Columns = 13, Rows = 8, Cell = 146, Caption = 16, Small = 28;

    /// <summary>Writes as many pages as it takes.</summary>
    public void Save(string folder)
    {
        Directory.CreateDirectory(folder);
        int page = 0;
        foreach (var names in atlas.Sprites.Keys.OrderBy(name => atlas.Sprites[name].Scale != null).ThenBy(name => name.Contains('/')).Chunk(Columns * Rows))
        {
            var picture = new Picture(Columns * Cell, (names.Length + Columns - 1) / Columns * (Cell + Caption));
            for (int y = 0; y < picture.Height; y++)
                for (int x = 0; x < picture.Width; x++) picture[x, y] = new Vector4(Vector3.Lerp(inks["2B6C72"], inks["16393F"], (float)y / picture.Height), 1);
            for (int i = 0; i < names.Length; i++) DrawCell(picture, names[i], i % Columns * Cell, i / Columns * (Cell + Caption));
            picture.Save(Path.Combine(folder, $"icons {++page}.png"));
        }
    }

    void DrawCell(Picture page, string name, int left, int top)
    {
        const int most = Cell - 18;
        var sprite = atlas.Sprites[name];
        if (sprite.Scale is { } scale)
        {
            float high = sprite.Round == true ? MathF.Min(most - 20, (sprite.H - (sprite.Outside?[1] ?? 0) - (sprite.Outside?[3] ?? 0)) / scale) : 52;
            Draw(page, sprite, left + 16, top + 20, sprite.Round == true && high > 50 ? high : most - 20, high, sprite.Light == null ? Vector3.One : inks["Leaf"]);
        }
        else
        {
            float size = (float)most / Math.Max(sprite.W, sprite.H);
            Draw(page, sprite, left + 9, top + 4, sprite.W * size, sprite.H * size, Vector3.One);
            if (!name.Contains('/')) Draw(page, sprite, left + Cell - Small - 1, top + Cell - Small - 8, Small, Small, Vector3.One);
        }
        Letters.Write(page, name, left + (Cell - name.Length * Letters.Advance) / 2, top + Cell - 2);
    }

    /// <summary>Fills a widget with a sprite: the borders keep their size, what lies outside sticks out, and the light comes on top untinted.</summary>
    void Draw(Picture page, Sprite sprite, float left, float top, float width, float height, Vector3 colour)
    {
        int[] outside = sprite.Outside ?? [0, 0, 0, 0], borders = sprite.Borders ?? [0, 0, 0, 0];
        float scale = sprite.Scale ?? 1;
        if (sprite.Round == true) scale = (sprite.H - outside[1] - outside[3]) / MathF.Min(width, height);
        if (sprite.Scale == null) scale = sprite.W / width;
        var (across, down) = (new Stretch(sprite.W, borders[0], borders[2], scale), new Stretch(sprite.H, borders[1], borders[3], scale));
        float x0 = left - outside[0] / scale, y0 = top - outside[1] / scale, x1 = left + width + outside[2] / scale, y1 = top + height + outside[3] / scale;

        for (int y = (int)y0; y < y1; y++)
            for (int x = (int)x0; x < x1; x++)
            {
                if (x < 0 || y < 0 || x >= page.Width || y >= page.Height) continue;

                (Vector4 seen, Vector3 light) = (default, default);
                const int samples = 4;
                for (int i = 0; i < samples * samples; i++)
                {
                    float px = x + (i % samples + .5f) / samples, py = y + (i / samples + .5f) / samples;
                    if (px < x0 || px > x1 || py < y0 || py > y1) continue;

                    int u = across.At(px - x0, x1 - x0), v = down.At(py - y0, y1 - y0);
                    seen += atlas.Pixel(sprite.X + u, sprite.Y + v) / (samples * samples);
                    if (sprite.Light is { } place) light += atlas.Pixel(place[0] + u, place[1] + v).AsVector3() / (samples * samples);
                }
                page[x, y] = page[x, y] * (1 - seen.W) + new Vector4(seen.AsVector3() * colour + light, seen.W);
            }
    }

    /// <summary>Finds the pixel of a sprite that belongs to a place in the widget.</summary>
    readonly record struct Stretch(int Size, int Before, int After, float Scale)
    {
        public int At(float place, float length)
        {
            float fromEnd = length - place, at;
            if (Before + After == 0) at = place / length * Size;
            else if (place * Scale < Before) at = place * Scale;
            else if (fromEnd * Scale < After) at = Size - fromEnd * Scale;
            else at = Before + (place - Before / Scale) / (length - (Before + After) / Scale) * (Size - Before - After);
            return Math.Clamp((int)at, 0, Size - 1);
        }
    }
}
