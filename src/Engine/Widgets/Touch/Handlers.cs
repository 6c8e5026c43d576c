namespace Engine;

/// <summary>
/// An ordered list of actions for an event of a widget. Each action is contained only once. Changes during a call take effect the next
/// time.
/// </summary>
public sealed class Handlers
{
    readonly List<(Action Action, bool Once)> list = [];

    public int Count => list.Count;

    /// <summary>Adds an action. The same method of the same object is added only once.</summary>
    public void Add(Action action)
    {
        if (!Contains(action)) list.Add((action, false));
    }

    /// <summary>Adds an action that is removed when it is called.</summary>
    public void AddOnce(Action action)
    {
        if (!Contains(action)) list.Add((action, true));
    }

    public bool Contains(Action action) => list.Exists(entry => entry.Action == action);

    public void Remove(Action action) => list.RemoveAll(entry => entry.Action == action);

    public void Clear() => list.Clear();

    /// <summary>Creates a list that starts with the calls of content.</summary>
    internal static Handlers From(Calls? calls)
    {
        var handlers = new Handlers();
        foreach (var call in calls?.list ?? []) handlers.Add(call.Run);
        return handlers;
    }

    /// <summary>Replaces all actions by this one.</summary>
    public void Set(Action action)
    {
        Clear();
        Add(action);
    }

    /// <summary>A copy of the current actions, which does not follow later changes.</summary>
    public IReadOnlyList<Action> Copy() => [.. list.Select(entry => entry.Action)];

    /// <summary>Calls all actions. An exception in one of them is logged and does not stop the others.</summary>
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
