/*
 * Writes an icon file: a header, a table with one entry per size, then the PNG pictures in the
 * same order. Paint makes each picture from a portrait in the atlas. All are encoded before
 * writing starts, since the table needs their lengths.
 */
namespace Modeller.Icons;

/// <summary>The sign of the game for its program, its window and the bar of the desktop: a head on a round ground, in all usual sizes.</summary>
static class GameIcon
{
    const string portrait = "portrait/Trex 2", ground = "leaf", rim = "ink";
    const int fileHead = 6, entryHead = 16;

    static readonly int[] sizes = [16, 24, 32, 48, 64, 128, 256];

    public static void Save(Atlas atlas, Inks inks, string file)
    {
        byte[][] pictures = [.. sizes.Select(size => Paint(atlas, inks, size).ToPng())];
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write((short)0);
        writer.Write((short)1); // icons, not pointers
        writer.Write((short)sizes.Length);
        // The first picture follows the header and seven entries, at byte 6 + 16 * 7 = 118.
        int at = fileHead + entryHead * sizes.Length;
        for (int i = 0; i < sizes.Length; i++)
        {
            writer.Write((byte)sizes[i]); // 256 is written as 0
            writer.Write((byte)sizes[i]);
            writer.Write((short)0);
            writer.Write((short)1);
            writer.Write((short)32);
            writer.Write(pictures[i].Length);
            writer.Write(at);
            at += pictures[i].Length;
        }
        foreach (byte[] picture in pictures) writer.Write(picture);
    }

    static Picture Paint(Atlas atlas, Inks inks, int size)
    {
        var head = atlas.Scaled(portrait, size, size);
        float radius = size / 2f, edge = size / 24f;
        return Pixels.Paint(size, size, (x, y) =>
        {
            float distance = Vector2.Distance(new(x + .5f, y + .5f), new(radius, radius));
            // The ground fills what the head leaves transparent, so the disc is opaque.
            var inside = Pixels.Multiplied(head[x, y]) + new Vector4(inks[ground], 1) * (1 - head[x, y].W);
            // The rim is size / 24 wide, 2 pixels at size 48; each + .5 softens an edge over one
            // pixel.
            return Vector4.Lerp(new(inks[rim], 1), inside, Math.Clamp(radius - edge - distance + .5f, 0, 1)) * Math.Clamp(radius - distance + .5f, 0, 1);
        });
    }
}
