using System.Buffers.Binary;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>The picture in the title bar and in the bar of the desktop. It is that of the program.</summary>
static unsafe class WindowIcon
{
    public static void Set(ContentFolder content)
    {
        string file = content.FullPath("made/ui/icon.ico");
        if (!Machine.Now.HasWindowIcons || !File.Exists(file)) return;

        try
        {
            Image[] sizes = [.. Read(File.ReadAllBytes(file)).Where(size => Raylib.IsImageValid(size))];
            fixed (Image* first = sizes) Raylib.SetWindowIcons(first, sizes.Length);
            foreach (var size in sizes) Raylib.UnloadImage(size);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException or IndexOutOfRangeException)
        {
            // damaged: the game does without it
        }
    }

    /// <summary>Behind a head of six bytes follow sixteen for each size, with the length and place of a .png file.</summary>
    static IEnumerable<Image> Read(byte[] icon)
    {
        for (int i = 0; i < icon[4]; i++)
        {
            int at = 6 + 16 * i, length = BinaryPrimitives.ReadInt32LittleEndian(icon.AsSpan(at + 8)), from = BinaryPrimitives.ReadInt32LittleEndian(icon.AsSpan(at + 12));
            yield return Raylib.LoadImageFromMemory(".png", icon[from..(from + length)]);
        }
    }
}
