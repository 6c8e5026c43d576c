using System.Globalization;

namespace PexloGames;

/// <summary>The game's log, and lines drawn into the world to show what code is thinking.</summary>
public static class Debug
{
    static readonly PerGame<Material> unhidden = new(MakeUnhidden);

    /// <summary>True in a development build, which has extra buttons and commands.</summary>
    public static bool isDebugBuild => Platform.IsDevelopment;

    /// <summary>For developers only. What a player's log should tell goes to <see cref="Engine.Log"/>.</summary>
    public static void Log(object? message, IMortal? context = null) => Engine.Log.Trace(Text(message), context);
    public static void LogWarning(object? message, IMortal? context = null) => Engine.Log.Warning(Text(message), context);
    public static void LogError(object? message, IMortal? context = null) => Engine.Log.Error(Text(message), context);
    public static void LogException(Exception exception, IMortal? context = null) => Engine.Log.Error(exception.ToString(), context);

    public static void LogFormat(string message, params object?[] args) => Log(Filled(message, args));
    public static void LogFormat(IMortal? context, string message, params object?[] args) => Log(Filled(message, args), context);
    public static void LogWarningFormat(string message, params object?[] args) => LogWarning(Filled(message, args));
    public static void LogWarningFormat(IMortal? context, string message, params object?[] args) => LogWarning(Filled(message, args), context);
    public static void LogErrorFormat(string message, params object?[] args) => LogError(Filled(message, args));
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
        if (duration > 0) line.After(Wait.Seconds(duration), Remove);
        else line.After(Wait.EndOfFrame, Remove);

        void Remove() => Objects.Destroy(line.Object);
    }

    /// <summary>Draws a line from the start; the direction's length is the line's length.</summary>
    public static void DrawRay(Vector3 start, Vector3 dir, Colour? color = null, float duration = 0, bool depthTest = true) =>
        DrawLine(start, start + dir, color, duration, depthTest);

    static Material MakeUnhidden()
    {
        var material = new Material("Line");
        material.Set("_Unhidden", 1);
        return material;
    }

    static string Text(object? message) => Convert.ToString(message, CultureInfo.InvariantCulture) ?? "Null";

    static string Filled(string message, object?[] args) => string.Format(CultureInfo.InvariantCulture, message, args);
}
