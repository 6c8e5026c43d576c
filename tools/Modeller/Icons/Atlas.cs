using System.Text.Json;

namespace Modeller.Icons;

/// <summary>A picture on its way into the atlas.</summary>
sealed record Entry(string Name, Picture Picture);

/// <summary>Where a picture lies in the atlas.</summary>
sealed record Spot(int X, int Y, int W, int H);

/// <summary>Puts all pictures of the interface side by side into one, with a gap that keeps them apart when they are drawn small.</summary>
sealed class Atlas
{
    const int sheetWidth = 4096, gap = 4;

    static readonly JsonSerializerOptions json = new() { PropertyNamingPolicy = JsonNamingPolicy.CamelCase };

    readonly SortedDictionary<string, Spot> spots = new(StringComparer.Ordinal);
    readonly Picture whole;

    public Atlas(IEnumerable<Entry> entries)
    {
        var all = entries.OrderByDescending(entry => entry.Picture.Height).ThenBy(entry => entry.Name, StringComparer.Ordinal).ToList();
        int x = 0, y = 0, row = 0;
        foreach (var (name, picture) in all)
        {
            if (x + picture.Width + gap > sheetWidth) (x, y, row) = (0, y + row, 0);
            row = Math.Max(row, picture.Height + gap);
            spots.Add(name, new(x, y, picture.Width, picture.Height));
            x += picture.Width + gap;
        }
        whole = new Picture(sheetWidth, y + row);
        foreach (var (name, picture) in all) Copy(picture, spots[name]);
    }

    /// <summary>Every picture once, under its first name.</summary>
    public IEnumerable<string> Names => spots.DistinctBy(spot => spot.Value).Select(spot => spot.Key);

    public Spot this[string name] => spots.TryGetValue(name, out var spot) ? spot : throw new FormatException($"no picture is called \"{name}\"");

    /// <summary>Gives a picture a second name.</summary>
    public void Name(string name, string picture) => spots.Add(name, this[picture]);

    /// <summary>A picture at another size.</summary>
    public Picture Scaled(string name, int width, int height) => whole.Scaled(this[name], width, height);

    public void Save(string folder)
    {
        whole.SavePng(Path.Combine(folder, "atlas.png"));
        var lines = spots.Select(spot => $"  {JsonSerializer.Serialize(spot.Key)}: {JsonSerializer.Serialize(spot.Value, json)}");
        File.WriteAllText(Path.Combine(folder, "atlas.json"), $"{{\n{string.Join(",\n", lines)}\n}}\n");
    }

    void Copy(Picture picture, Spot to)
    {
        for (int y = 0; y < to.H; y++)
            for (int x = 0; x < to.W; x++) whole[to.X + x, to.Y + y] = picture[x, y];
    }
}
