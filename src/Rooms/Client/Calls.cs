namespace Rooms;

/// <summary>The receivers of a remote call.</summary>
public enum To
{
    /// <summary>Everybody. The call runs here before the method returns.</summary>
    All,
    Others,
}

/// <summary>The players who may make a remote call.</summary>
public enum From
{
    Anyone,

    /// <summary>The owner of the view, or the master for views without an owner.</summary>
    Owner,
    Master,
}

/// <summary>A remote call on a view. The service has checked the sender.</summary>
/// <param name="SentAt">In service time, as the sender says. It may have been held up for seconds since then.</param>
public readonly record struct RemoteCall(Player Sender, int View, string Name, object[] Arguments, double SentAt);

/// <summary>The remote calls that are allowed. All others are dropped before they reach the game.</summary>
public sealed class CallTable
{
    readonly Dictionary<string, List<(From From, Type[] Types)>> accepted = [];

    /// <summary>A name can be registered several times with different types.</summary>
    public void Accept(string name, From from, params Type[] types)
    {
        if (!accepted.TryGetValue(name, out var forms)) accepted[name] = forms = [];
        forms.RemoveAll(form => form.Types.SequenceEqual(types));
        forms.Add((from, types));
    }

    /// <summary>The players who may make a call with these arguments. Null if it is not registered.</summary>
    internal From? Find(string name, object[] arguments)
    {
        if (!accepted.TryGetValue(name, out var forms)) return null;

        foreach (var (from, types) in forms)
        {
            bool fits = types.Length == arguments.Length;
            for (int i = 0; fits && i < types.Length; i++) fits = arguments[i]?.GetType() == types[i];
            if (fits) return from;
        }
        return null;
    }
}
