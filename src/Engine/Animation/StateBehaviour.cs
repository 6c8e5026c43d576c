namespace Engine;

/// <summary>
/// What game code does when a character enters, stays in and leaves a state. Every animator has its own copy. Whatever happens,
/// each state that was entered is also left, or disabled with its animator.
/// </summary>
[ContentRecord]
public abstract class StateBehaviour
{
    /// <summary>The states that it watches.</summary>
    public List<string> states = [];

    protected internal virtual void OnEntered(Animator animator, StateInfo state) { }
    protected internal virtual void OnUpdated(Animator animator, StateInfo state) { }
    protected internal virtual void OnExited(Animator animator, StateInfo state) { }

    /// <summary>The animator was switched off or destroyed while in the state.</summary>
    protected internal virtual void OnDisabled(Animator animator) { }
}
