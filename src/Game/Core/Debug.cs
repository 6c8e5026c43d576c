using System.Globalization;

namespace PexloGames;

/// <summary>The game's log, and lines drawn into the world to show what code is thinking.</summary>
public static partial class Debug
{
    /// <summary>True in a development build, which has extra buttons and commands.</summary>
    public static bool isDebugBuild => Platform.IsDevelopment;

    /// <summary>For developers only. What a player's log should tell goes to <see cref="Engine.Log"/>.</summary>
    public static void Log(object? message, IMortal? context = null) => Engine.Log.Trace(Text(message), context);
    public static void LogWarning(object? message, IMortal? context = null) => Engine.Log.Warning(Text(message), context);
    public static void LogError(object? message, IMortal? context = null) => Engine.Log.Error(Text(message), context);

    public static void LogFormat(string message, params object?[] args) => Log(Filled(message, args));
    public static void LogErrorFormat(string message, params object?[] args) => LogError(Filled(message, args));

    static string Text(object? message) => Convert.ToString(message, CultureInfo.InvariantCulture) ?? "Null";

    static string Filled(string message, object?[] args) => string.Format(CultureInfo.InvariantCulture, message, args);
}
