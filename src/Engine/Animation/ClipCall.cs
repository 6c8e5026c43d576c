/*
 * Delivers clip events by reflection. Send goes through the components of the animator's object,
 * gets the call for each pair of component type and event name from a shared table, and Run
 * invokes it with the event's data converted to the method's parameter type.
 */
using System.Reflection;

namespace Engine;

/// <summary>Calls what a clip event names on the components beside the animator, whether they are enabled or not.</summary>
sealed class ClipCall
{
    /// <summary>
    /// Run passes at most one argument, so a method with two or more parameters yields null here
    /// and Send skips it.
    /// </summary>
    static readonly Shared<(ComponentType Type, string Name), ClipCall?> all = new(key =>
        key.Type.ByName.TryGetValue(key.Name, out var method) && method.GetParameters().Length < 2 ? new ClipCall(method) : null);

    readonly MethodInvoker method;
    readonly Type? wanted;

    ClipCall(MethodInfo info)
    {
        method = MethodInvoker.Create(info);
        wanted = info.GetParameters().FirstOrDefault()?.ParameterType;
    }

    public static void Send(Animator animator, ClipEvent what)
    {
        var components = animator.Object.Components;
        for (int i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (!component.IsAlive || all[(component.Type, what.Name)] is not { } call) continue;
            // A method that throws is logged, and the remaining components still get the event.
            try
            {
                call.Run(component, what);
            }
            catch (Exception e)
            {
                Log.Failure(e, component);
            }
        }
    }

    void Run(Component component, ClipEvent what)
    {
        if (wanted is null) method.Invoke(component);
        else method.Invoke(component, Argument(what));
    }

    object? Argument(ClipEvent what)
    {
        if (wanted == typeof(int)) return what.Whole;
        if (wanted == typeof(float)) return what.Value as float? is null ? 0f : what.Value;
        if (what.Value is not string text) return null;
        // Text becomes an asset only for a parameter type derived from DataAsset; a loaded asset
        // of an unsuitable type gives null.
        return wanted == typeof(string) ? text : typeof(DataAsset).IsAssignableFrom(wanted) && Assets.Load(text) is { } asset && wanted!.IsInstanceOfType(asset) ? asset : null;
    }
}
