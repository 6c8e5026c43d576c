using System.Reflection;

namespace Engine;

/// <summary>Methods that content wants to be called, in order. Code may add its own.</summary>
[ContentRecord]
public sealed class Calls
{
    public List<Call> list = [];

    event Action? Added;

    public void Run()
    {
        foreach (var call in list.ToArray()) call.Run();
        Added?.Invoke();
    }

    public void Add(Action action) => Added += action;
    public void Remove(Action action) => Added -= action;
}

[ContentRecord]
public sealed class Call
{
    public Component target = null!;
    public string method = "";
    public object? argument;

    public void Run()
    {
        if (target.Alive() is not { } living) return;

        var called = living.Type.ByName[method];
        called.Invoke(living, BindingFlags.DoNotWrapExceptions, null, called.GetParameters().Length == 0 ? null : [argument], null);
    }
}
