/*
 * Filters the behaviours by type, lazily while the caller enumerates them.
 */
namespace Engine;

partial class StateMachine
{
    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour => behaviours.OfType<T>();
}
