/*
 * Finds the methods marked with RemoteAttribute by reflection and runs them by name. NetSession
 * registers the methods from In with its client as acceptable calls, and runs a call through Call.
 * That asks Find for the fitting methods on the view's object and invokes them in turn.
 */
using System.Reflection;

namespace PexloGames;

/// <summary>A method that other players may call.</summary>
sealed record RemoteMethod(MethodInfo Method, From From, Rule Rule, bool TakesLong, Type[] Types)
{
    public string Name => Method.Name;

    /// <summary>
    /// Types must be equal, not just convertible: a byte argument does not fit an int parameter.
    /// Overloads are told apart this way.
    /// </summary>
    public bool Fits(string name, object[] arguments)
    {
        if (name != Name || arguments.Length != Types.Length) return false;

        for (int i = 0; i < Types.Length; i++)
            if (arguments[i].GetType() != Types[i]) return false;
        return true;
    }

    public static RemoteMethod? Of(MethodInfo method) => method.GetCustomAttribute<RemoteAttribute>() is not { } remote ? null
        : new(method, remote.From, remote.Rule, remote.TakesLong, [.. method.GetParameters().Select(parameter => parameter.ParameterType)]);
}

/// <summary>Finds the methods that other players may call.</summary>
static class RemoteMethods
{
    /// <summary>
    /// GetMethods returns public methods, inherited ones included. Of gives null for those without
    /// the attribute, and OfType leaves the nulls out.
    /// </summary>
    static readonly Shared<Type, RemoteMethod[]> of = new(type => [.. type.GetMethods().Select(RemoteMethod.Of).OfType<RemoteMethod>()]);

    /// <summary>All remote methods of an assembly.</summary>
    public static readonly Shared<Assembly, RemoteMethod[]> In = new(assembly =>
        [.. assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component))).SelectMany(type => of[type])]);

    /// <summary>The methods that a call would run: one on every component of the view's object that has it, including disabled ones.</summary>
    public static List<(Component Component, RemoteMethod Method)> Find(NetView view, string name, object[] arguments)
    {
        List<(Component, RemoteMethod)> found = [];
        foreach (var component in view.Object.GetAll<Component>())
            foreach (var method in of[component.GetType()])
                if (method.Fits(name, arguments)) found.Add((component, method));
        return found;
    }

    public static void Call(NetView view, string name, object[] arguments)
    {
        foreach (var (component, method) in Find(view, name, arguments))
        {
            // The list was complete before the first method ran, and that one may have destroyed
            // this component.
            if (!component.IsAlive) continue;
            try
            {
                // With DoNotWrapExceptions the catch gets the method's own exception, not a
                // TargetInvocationException around it.
                method.Method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
            }
            catch (Exception e)
            {
                Log.Error($"{view.Object.Path}, {component.GetType().Name}.{name}: {e}", component);
            }
        }
    }
}
