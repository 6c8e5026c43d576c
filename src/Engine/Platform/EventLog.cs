namespace Engine;

public sealed record LoggedEvent(string Client, string Name, float? Sum, IReadOnlyDictionary<string, object> Parameters);

/// <summary>Keeps the events that would be sent to an analytics service, the newest last.</summary>
public static class EventLog
{
    const int most = 1000;

    static readonly PerGame<List<LoggedEvent>> events = new(() => [], lasting: true);

    public static IReadOnlyList<LoggedEvent> All => events.Value;

    internal static void Add(string client, string name, float? sum, IReadOnlyDictionary<string, object>? parameters)
    {
        if (events.Value.Count == most) events.Value.RemoveAt(0);
        events.Value.Add(new(client, name, sum, parameters ?? new Dictionary<string, object>()));
    }
}
