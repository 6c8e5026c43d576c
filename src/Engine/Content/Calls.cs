/*
 * Runs the calls from content in list order, and then raises the signal for actions added by code.
 */
using System.Reflection;

namespace Engine;

/// <summary>Methods that content wants to be called, in order. Code may add its own.</summary>
[ContentRecord]
public sealed class Calls
{
    public List<Call> list = [];

    Signal Added { get; } = new();

    public void Run()
    {
        // The copy allows a called method to change the list; changes count from the next run.
        foreach (var call in list.ToArray()) call.Run();
        Added.Raise();
    }

    public void Add(Action action) => Added.Add(action);
    public void Remove(Action action) => Added.Remove(action);
}

[ContentRecord]
public sealed class Call
{
    public Component target = null!;
    public string method = "";
    public object? argument;

    public void Run()
    {
        // A target that is no longer alive is skipped silently.
        if (target.Alive() is not { } living) return;

        var called = living.Type.ByName[method];
        called.Invoke(living, BindingFlags.DoNotWrapExceptions, null, called.GetParameters().Length == 0 ? null : [argument], null);
    }
}
