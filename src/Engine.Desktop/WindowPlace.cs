using System.Text.Json;
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Where the window is and how large. It opens as it was closed, as far as today's screens have room for it; the first time it is in the
/// middle, and larger where the system shows everything larger.
/// </summary>
public sealed class WindowPlace
{
    public const int LeastWidth = 320, LeastHeight = 240;
    const int usualWidth = 1280, usualHeight = 720;
    const long millisecondsBetweenLooks = 500;

    /// <summary>What is kept for the next start. The scale is that of the screen on which the window was.</summary>
    internal sealed record Kept(DeskPart Area, float Scale, bool FillsScreen);

    readonly string file;
    readonly int? width, height;
    Kept? last;
    long nextLook;

    /// <summary>A size from the settings goes before that of the last time.</summary>
    public WindowPlace(Settings settings)
    {
        file = Path.Combine(settings.Saves, "window.json");
        width = settings.Width;
        height = settings.Height;
    }

    /// <summary>Shows the window, which was hidden until now.</summary>
    internal void Show()
    {
        last = Read();
        bool isScreenThere = last is { Area: var old } && Desk.Screens.Any(screen => screen.Holds(old.X + old.Width / 2, old.Y + old.Height / 2));
        if (isScreenThere) Raylib.SetWindowPosition(last!.Area.X, last.Area.Y); // what follows is about that screen

        var area = Choose(last, isScreenThere, width, height, Desk.Scale, Desk.FreeArea);
        Raylib.SetWindowMinSize(LeastWidth, LeastHeight);
        Raylib.SetWindowSize(area.Width, area.Height);
        Raylib.SetWindowPosition(area.X, area.Y);
        Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
        bool fillsScreen = last is { FillsScreen: true } && width is null && height is null;
        if (fillsScreen) Raylib.MaximizeWindow();
        last = new(area, Desk.Scale, fillsScreen);
    }

    internal static DeskPart Choose(Kept? last, bool isScreenThere, int? width, int? height, float scale, DeskPart free)
    {
        free = free with { Width = Math.Max(free.Width, LeastWidth), Height = Math.Max(free.Height, LeastHeight) };
        float grown = scale / (last?.Scale ?? 1);
        var area = (last?.Area ?? new(0, 0, usualWidth, usualHeight)) with
        {
            Width = width ?? (int)MathF.Round((last?.Area.Width ?? usualWidth) * grown),
            Height = height ?? (int)MathF.Round((last?.Area.Height ?? usualHeight) * grown),
        };
        return (isScreenThere ? area : area.Within(free).InMiddleOf(free)).Within(free);
    }

    /// <summary>Remembers the window as it is. While it fills the screen or is minimised, its size before that counts.</summary>
    public void Look()
    {
        if (Environment.TickCount64 < nextLook || Raylib.IsWindowMinimized()) return;

        nextLook = Environment.TickCount64 + millisecondsBetweenLooks;
        bool fillsScreen = Raylib.IsWindowMaximized();
        var at = Raylib.GetWindowPosition();
        last = fillsScreen && last is not null ? last with { FillsScreen = true }
            : new(new((int)at.X, (int)at.Y, Raylib.GetScreenWidth(), Raylib.GetScreenHeight()), Desk.Scale, fillsScreen);
    }

    internal void Keep()
    {
        nextLook = 0;
        Look();
        try
        {
            File.WriteAllText(file, JsonSerializer.Serialize(last));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // then it opens as it did this time
        }
    }

    Kept? Read()
    {
        try
        {
            return JsonSerializer.Deserialize<Kept>(File.ReadAllText(file)) is { Scale: > 0, Area: { Width: >= LeastWidth, Height: >= LeastHeight } } kept ? kept : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or JsonException)
        {
            return null;
        }
    }
}
