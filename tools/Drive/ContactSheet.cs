using Engine;
using Engine.Desktop;
using Raylib_cs;

/// <summary>Collects frames of a game in one picture, like a strip of film.</summary>
sealed class ContactSheet
{
    const int width = 1920, gap = 4;

    readonly List<Image> frames = [];

    public void Add(GameWindow window) => frames.Add(window.TakePicture());

    /// <summary>Writes the frames taken so far as .png or .jpg, and begins a new sheet. Of each frame it shows the middle part.</summary>
    public void Save(string file, int perRow, float middle = 1)
    {
        if (frames.Count == 0) throw new InvalidOperationException("A sheet needs a frame");

        int cellWidth = width / perRow, cellHeight = cellWidth * frames[0].Height / frames[0].Width;
        var sheet = Raylib.GenImageColor(width, (frames.Count + perRow - 1) / perRow * cellHeight, Color.Black);
        foreach (var (place, frame) in frames.Index())
        {
            Rectangle cell = new(place % perRow * cellWidth + gap / 2, place / perRow * cellHeight + gap / 2, cellWidth - gap, cellHeight - gap);
            Raylib.ImageDraw(ref sheet, frame, new(frame.Width * (1 - middle) / 2, frame.Height * (1 - middle) / 2, frame.Width * middle,
                frame.Height * middle), cell, Color.White);
            Raylib.UnloadImage(frame);
        }
        frames.Clear();
        if (file.EndsWith(".jpg")) File.WriteAllBytes(file, JpgFile.Write(new(sheet.Width, sheet.Height, PixelsOf(sheet))));
        else Raylib.ExportImage(sheet, file);
        Raylib.UnloadImage(sheet);
    }

    static Rgba[] PixelsOf(Image picture) =>
    [
        .. Enumerable.Range(0, picture.Width * picture.Height)
            .Select(i => Raylib.GetImageColor(picture, i % picture.Width, i / picture.Width))
            .Select(static colour => new Rgba(colour.R, colour.G, colour.B, colour.A)),
    ];
}
