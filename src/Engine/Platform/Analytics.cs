namespace Engine;

public enum AnalyticsStatus { Available, Unavailable }

/// <summary>What players do, for those who make the game. Nothing leaves this machine: all goes to <see cref="EventLog"/>.</summary>
public static class Analytics
{
    public const string SpendCurrency = "spend_virtual_currency", LevelUp = "level_up", TutorialComplete = "tutorial_complete";
    public const string ItemName = "item_name", Origin = "origin", Quantity = "quantity", Level = "level", GroupId = "group_id", Index = "index";

    static readonly PerGame<bool> collects = new(() => false, lasting: true);
    static readonly PerGame<LogLevel> tells = new(() => Engine.LogLevel.Info, lasting: true);

    /// <summary>Whether anything is written down at all.</summary>
    public static bool Collects
    {
        get => collects.Value;
        set => collects.Value = value;
    }

    /// <summary>How serious something must be before the client itself writes to the game's log.</summary>
    public static LogLevel LogLevel
    {
        get => tells.Value;
        set => tells.Value = value;
    }

    /// <summary>The answer comes in a later frame.</summary>
    public static void CheckReady(Action<AnalyticsStatus> answer) =>
        Background.Run(static () => AnalyticsStatus.Available, answer, _ => answer(AnalyticsStatus.Unavailable));

    /// <summary>Taken at any time, also before the client is ready. Values are texts or whole numbers.</summary>
    public static void Log(string name, params IEnumerable<(string Name, object Value)> parameters)
    {
        if (Collects) EventLog.Add("analytics", name, null, parameters.ToDictionary(parameter => parameter.Name, parameter => parameter.Value));
    }
}
