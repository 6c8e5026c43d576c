/*
 * Finds derived classes by reflection in the assemblies of the running game and the engine's own,
 * searching an assembly that is in both just once. The types are looked up while the result is
 * enumerated, and again at each new enumeration.
 */
namespace Engine;

public static class TypeExtensions
{
    /// <summary>All classes that derive from this one, directly or indirectly.</summary>
    public static IEnumerable<Type> GetAllSubclasses(this Type type, bool includeAbstract = false) =>
        RunningGame.Current.Setup.Code.Append(typeof(TypeExtensions).Assembly).Distinct()
            .SelectMany(assembly => assembly.GetTypes())
            .Where(other => other.IsSubclassOf(type) && (includeAbstract || !other.IsAbstract));

    /// <summary>
    /// T itself and abstract classes are left out. IsSubclassOf follows base classes, so an
    /// interface as T finds nothing.
    /// </summary>
    public static IEnumerable<Type> GetAllSubclassesOfType<T>() where T : class => typeof(T).GetAllSubclasses();
}
