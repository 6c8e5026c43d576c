namespace Engine;

/// <summary>
/// What is called when something happens to a widget, in order. Nobody is in the list twice, and whoever joins or leaves during
/// the calls changes only the next time.
/// </summary>
public sealed class Handlers
{
    readonly List<(Action Action, bool Once)> list = [];

    public int Count => list.Count;

    /// <summary>The same method of the same object is taken once only.</summary>
    public void Add(Action action)
    {
        if (!Contains(action)) list.Add((action, false));
    }

    /// <summary>It leaves by itself when it is called.</summary>
    public void AddOnce(Action action)
    {
        if (!Contains(action)) list.Add((action, true));
    }

    public bool Contains(Action action) => list.Exists(entry => entry.Action == action);

    public void Remove(Action action) => list.RemoveAll(entry => entry.Action == action);

    public void Clear() => list.Clear();

    /// <summary>A list that begins with what content wants to happen.</summary>
    internal static Handlers From(Calls? calls)
    {
        var handlers = new Handlers();
        foreach (var call in calls?.list ?? []) handlers.Add(call.Run);
        return handlers;
    }

    /// <summary>From now on there is only this one.</summary>
    public void Set(Action action)
    {
        Clear();
        Add(action);
    }

    /// <summary>Those of now, in order. Later changes do not reach it.</summary>
    public IReadOnlyList<Action> Copy() => [.. list.Select(entry => entry.Action)];

    /// <summary>One that throws is logged and keeps nobody else from hearing.</summary>
    public void Run()
    {
        if (list.Count == 0) return;

        foreach (var (action, once) in list.ToArray())
        {
            if (once) Remove(action);
            if (action.Target is IMortal { IsAlive: false }) continue;
            try
            {
                action();
            }
            catch (Exception e)
            {
                Log.Error($"{action.Method.DeclaringType?.Name}.{action.Method.Name}: {e}", action.Target);
            }
        }
    }
}
