namespace Engine;

/// <summary>
/// Game code that runs when a character enters a state, stays in it and leaves it. Every animator has its own copy. Each state that was
/// entered is also left, or disabled together with its animator.
/// </summary>
[ContentRecord]
public abstract class StateBehaviour
{
    /// <summary>The names of the states that it is informed about.</summary>
    public List<string> states = [];

    protected internal virtual void OnEntered(Animator animator, StateInfo state) { }
    protected internal virtual void OnUpdated(Animator animator, StateInfo state) { }
    protected internal virtual void OnExited(Animator animator, StateInfo state) { }

    /// <summary>Called when the animator is disabled or destroyed while it is in the state.</summary>
    protected internal virtual void OnDisabled(Animator animator) { }
}
