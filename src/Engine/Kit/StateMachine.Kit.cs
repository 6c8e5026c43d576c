namespace Engine;

partial class StateMachine
{
    public IEnumerable<T> GetBehaviours<T>() where T : StateBehaviour => behaviours.Select(static one => one.Item1).OfType<T>();
}
