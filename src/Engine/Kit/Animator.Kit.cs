namespace Engine;

public partial class Animator
{
    public bool HasParameter(string name) => Machine?.Plan.PlaceOf(Hash(name)) >= 0;

    /// <summary>True if a behaviour of this kind belongs to the state.</summary>
    public bool Has<T>(StateInfo state) where T : StateBehaviour => Machine?.GetBehaviours<T>().Any(behaviour => behaviour.states.Contains(state.Name)) == true;

    /// <summary>This animator's own copy of a behaviour of its controller.</summary>
    public T? GetBehaviour<T>() where T : StateBehaviour => Machine?.GetBehaviours<T>().FirstOrDefault();
}
