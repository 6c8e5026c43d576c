using System.Reflection;

namespace Engine;

public static partial class Objects
{
    /// <summary>Calls the method of this name on every component of the object. If there is none, nothing happens.</summary>
    public static void Send(SceneObject to, string message, object? with = null)
    {
        if (!to.IsAlive || !to.IsActive) return;

        foreach (var component in to.GetAll<Component>().ToArray())
        {
            if (!component.Type.ByName.TryGetValue(message, out var method)) continue;
            try
            {
                method.Invoke(component, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? null : [with], null);
            }
            catch (Exception e)
            {
                Log.Failure(e, component);
            }
        }
    }
}
