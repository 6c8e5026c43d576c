namespace Engine;

public enum AnalyticsStatus { Available, Unavailable }

/// <summary>Records what players do, for the developers. Nothing is sent: all events go to <see cref="EventLog"/>.</summary>
public static partial class Analytics
{
    public const string SpendCurrency = "spend_virtual_currency", LevelUp = "level_up";
    public const string ItemName = "item_name", Origin = "origin", Quantity = "quantity", Level = "level";

    static readonly PerGame<bool> collects = new(() => false, lasting: true);
    static readonly PerGame<LogLevel> tells = new(() => Engine.LogLevel.Info, lasting: true);

    /// <summary>True if events are recorded.</summary>
    public static bool Collects
    {
        get => collects.Value;
        set => collects.Value = value;
    }

    /// <summary>The lowest level of messages that the client writes to the game's log.</summary>
    public static LogLevel LogLevel
    {
        get => tells.Value;
        set => tells.Value = value;
    }

    /// <summary>The answer follows in a later frame.</summary>
    public static void CheckReady(Action<AnalyticsStatus> answer) =>
        Background.Run(static () => AnalyticsStatus.Available, answer, _ => answer(AnalyticsStatus.Unavailable));

    /// <summary>Can be called before the client is ready. Values are texts or integers.</summary>
    public static void Log(string name, params IEnumerable<(string Name, object Value)> parameters)
    {
        if (Collects) EventLog.Add("analytics", name, null, parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.Value));
    }
}
