/*
 * Adds formatted log messages and lines drawn into the scene. The format methods fill in the
 * message and leave the rest to the plain log methods. DrawRay turns its direction into an end
 * point for DrawLine, which creates an object for each line and schedules its removal.
 */
namespace PexloGames;

public static partial class Debug
{
    /// <summary>
    /// Kept for the whole game, so that a line drawn in every frame does not need a new material
    /// each time.
    /// </summary>
    static readonly PerGame<Material> unhidden = new(MakeUnhidden);
    /// <summary>
    /// ToString includes the type, the stack trace and inner exceptions, which the message alone
    /// would lose.
    /// </summary>
    public static void LogException(Exception exception, IMortal? context = null) => Engine.Log.Error(exception.ToString(), context);
    public static void LogFormat(IMortal? context, string message, params object?[] args) => Log(Filled(message, args), context);
    public static void LogWarningFormat(string message, params object?[] args) => LogWarning(Filled(message, args));
    public static void LogWarningFormat(IMortal? context, string message, params object?[] args) => LogWarning(Filled(message, args), context);
    public static void LogErrorFormat(IMortal? context, string message, params object?[] args) => LogError(Filled(message, args), context);

    /// <summary>By default the line is white, lasts one frame and is hidden behind things.</summary>
    public static void DrawLine(Vector3 start, Vector3 end, Colour? color = null, float duration = 0, bool depthTest = true)
    {
        var line = Objects.Create<LineRenderer>("DebugLine");
        line.width = 0.03f;
        line.SetPoints([start, end]);
        line.colours = Gradient.Between(color ?? Colour.White, color ?? Colour.White);
        line.castsShadows = ShadowMode.Off;
        line.SharedMaterial = depthTest ? MaterialExtensions.GetTemporary("Line") : unhidden.Value;
        // A duration of zero or less ends with the current frame, so such a line must be drawn
        // again in each frame to stay visible.
        if (duration > 0) line.After(Wait.Seconds(duration), Remove);
        else line.After(Wait.EndOfFrame, Remove);

        void Remove() => Objects.Destroy(line.Object);
    }

    /// <summary>Draws a line from the start; the direction's length is the line's length.</summary>
    public static void DrawRay(Vector3 start, Vector3 dir, Colour? color = null, float duration = 0, bool depthTest = true) =>
        DrawLine(start, start + dir, color, duration, depthTest);

    /// <summary>
    /// The property is set on a separate material because lines with a depth test must stay hidden
    /// behind things.
    /// </summary>
    static Material MakeUnhidden()
    {
        var material = new Material("Line");
        material.Set("_Unhidden", 1);
        return material;
    }
}
