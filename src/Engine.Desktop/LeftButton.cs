using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Overhears each press of the left mouse button on its way to the window. The library knows only whether the button is down when it has
/// heard everything, so it misses a click that is over by then.
/// </summary>
static class LeftButton
{
    static readonly Queue<(Vector2 At, bool IsDown)> turns = [];

    /// <summary>False where the system's messages cannot be overheard: then the library's word counts.</summary>
    public static bool IsOverheard { private get; set; }

    /// <param name="at">As the library counts: from the upper left corner of the window.</param>
    /// <param name="isDown">False if it comes up.</param>
    public static void Turn(Vector2 at, bool isDown) => turns.Enqueue((at, isDown));

    public static void Pass(Moments moments)
    {
        while (turns.TryDequeue(out var turn)) moments.TurnButton(Surface.Pixel(turn.At), turn.IsDown);
        moments.CheckButton(Surface.Pixel(Raylib.GetMousePosition()), Raylib.IsMouseButtonDown(MouseButton.Left), IsOverheard);
    }
}
