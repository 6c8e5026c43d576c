using System.Reflection;

namespace PexloGames;

/// <summary>Finds the methods that other players may call.</summary>
static class RemoteMethods
{
    static readonly Shared<Type, MethodInfo[]> of = new(type => [.. type.GetMethods().Where(method => method.IsDefined(typeof(RemoteAttribute), true))]);

    /// <summary>All remote methods of an assembly.</summary>
    public static readonly Shared<Assembly, (string Name, From From, Type[] Types)[]> In = new(assembly =>
        [.. assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component))).SelectMany(type => of[type])
            .Select(method => (method.Name, method.GetCustomAttribute<RemoteAttribute>()!.From, TypesOf(method)))]);

    /// <summary>Calls the method on every component of the view's object that has it, including disabled ones.</summary>
    public static void Call(NetView view, string name, object[] arguments)
    {
        foreach (var component in view.Object.GetAll<Component>().ToArray())
            foreach (var method in of[component.GetType()])
            {
                if (method.Name != name || !component.IsAlive || !TypesOf(method).SequenceEqual(arguments.Select(argument => argument.GetType()))) continue;
                try
                {
                    method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, arguments, null);
                }
                catch (Exception e)
                {
                    Log.Error($"{view.Object.Path}, {component.GetType().Name}.{name}: {e}", component);
                }
            }
    }

    static Type[] TypesOf(MethodInfo method) => [.. method.GetParameters().Select(parameter => parameter.ParameterType)];
}
