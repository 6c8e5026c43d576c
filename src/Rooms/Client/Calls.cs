namespace Rooms;

/// <summary>Who is to hear a remote call.</summary>
public enum To
{
    /// <summary>Everybody. Here it runs before the sending call returns.</summary>
    All,
    Others,
}

/// <summary>From whom a remote call is taken.</summary>
public enum From
{
    Anyone,

    /// <summary>Whoever owns the view. Views without an owner are the master's.</summary>
    Owner,
    Master,
}

/// <summary>What a player wants done on a view. The service vouches for the sender.</summary>
public readonly record struct RemoteCall(Player Sender, int View, string Name, object[] Arguments);

/// <summary>What other players may call. Anything else is dropped before the game hears of it.</summary>
public sealed class CallTable
{
    readonly Dictionary<string, List<(From From, Type[] Types)>> accepted = [];

    /// <summary>The same name may be accepted with other types as well.</summary>
    public void Accept(string name, From from, params Type[] types)
    {
        if (!accepted.TryGetValue(name, out var forms)) accepted[name] = forms = [];
        forms.RemoveAll(form => form.Types.SequenceEqual(types));
        forms.Add((from, types));
    }

    /// <summary>From whom a call with exactly these arguments is taken; null when from nobody.</summary>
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
