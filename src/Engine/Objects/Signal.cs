namespace Engine;

/// <summary>
/// Tells its listeners that something has happened. Only the type that has it raises it. Components and data assets listen with
/// <see cref="Component.Hear"/> and need not let go: it ends with them.
/// </summary>
public abstract class SignalTo<T> : ISignal where T : Delegate
{
    /// <summary>Replaced and never changed, so that whoever comes or goes while it is raised doesn't matter.</summary>
    Listener[] listeners = [];

    public bool IsHeard => Array.Exists(listeners, static one => one.Hears);

    /// <summary>For whoever stays as long as the signal.</summary>
    public void Add(T action) => Add(null, action, false);

    public void Remove(T? action)
    {
        int at = Array.FindLastIndex(listeners, one => one.Action.Equals(action));
        if (at >= 0) listeners = [.. listeners[..at], .. listeners[(at + 1)..]];
    }

    public void Clear() => listeners = [];

    internal void Add(IListener? owner, T? action, bool onlyWhileOn)
    {
        if (action is null || owner is { HasEnded: true }) return;
        listeners = [.. listeners.Where(one => one.Owner is null || !one.Owner.HasEnded && !(one.Owner == owner && one.Action.Equals(action))), new(owner, action, onlyWhileOn)];
    }

    private protected ReadOnlySpan<Listener> Listeners => listeners;

    void ISignal.Forget(IListener ended) => listeners = Array.FindAll(listeners, one => one.Owner != ended);

    bool ISignal.KeepLiving()
    {
        listeners = Array.FindAll(listeners, static one => (one.Owner ?? one.Action.Target) is IMortal { IsAlive: true });
        return listeners.Length > 0;
    }

    private protected readonly record struct Listener(IListener? Owner, T Action, bool OnlyWhileOn)
    {
        public bool Hears => Owner is null || !Owner.HasEnded && !(OnlyWhileOn && Owner is Component { IsOn: false });

        public void Report(Exception e) => Log.Failure(e, (Owner ?? Action.Target) as Component);
    }
}

public sealed class Signal : SignalTo<Action>
{
    public void Raise()
    {
        foreach (var one in Listeners)
            if (one.Hears) one.Action();
    }

    /// <summary>A failure of one listener doesn't keep the others from hearing it.</summary>
    internal void RaiseGuarded()
    {
        foreach (var one in Listeners)
            try
            {
                if (one.Hears) one.Action();
            }
            catch (Exception e)
            {
                one.Report(e);
            }
    }
}

public sealed class Signal<T> : SignalTo<Action<T>>
{
    public void Raise(T what)
    {
        foreach (var one in Listeners)
            if (one.Hears) one.Action(what);
    }

    /// <summary>A failure of one listener doesn't keep the others from hearing it.</summary>
    internal void RaiseGuarded(T what)
    {
        foreach (var one in Listeners)
            try
            {
                if (one.Hears) one.Action(what);
            }
            catch (Exception e)
            {
                one.Report(e);
            }
    }
}

public sealed class Signal<T1, T2> : SignalTo<Action<T1, T2>>
{
    public void Raise(T1 first, T2 second)
    {
        foreach (var one in Listeners)
            if (one.Hears) one.Action(first, second);
    }

    /// <summary>A failure of one listener doesn't keep the others from hearing it.</summary>
    internal void RaiseGuarded(T1 first, T2 second)
    {
        foreach (var one in Listeners)
            try
            {
                if (one.Hears) one.Action(first, second);
            }
            catch (Exception e)
            {
                one.Report(e);
            }
    }
}

interface IListener
{
    bool HasEnded { get; }
}

interface ISignal
{
    void Forget(IListener ended);

    /// <summary>Keeps only listeners that are still alive, and tells whether there are any.</summary>
    bool KeepLiving();
}
