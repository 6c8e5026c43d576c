namespace PexloGames;

/// <summary>Plays an idle action from time to time, at irregular intervals and never the same one twice in a row.</summary>
public sealed class ActsNowAndThen : StateBehaviour
{
    const float softly = 0.4f;

    [ContentRecord]
    public sealed class Act
    {
        public string state = "";

        /// <summary>The point in its clip at which it starts.</summary>
        public float from;
    }

    /// <summary>Neighbours differ in their states.</summary>
    public Act[] acts = [];

    /// <summary>The seconds between two actions.</summary>
    public FromTo pause;

    OwnLuck? luck;
    float wait;
    int last;

    protected override void OnEntered(Animator animator, StateInfo state) => wait = pause.At(Throw(animator));

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if ((wait -= Time.Delta) > 0 || animator.IsInTransition) return;

        string before = acts[last].state;
        last = (last + 1 + (int)(Throw(animator) * (acts.Length - 1))) % acts.Length;
        if (acts[last].state == before) last = (last + 1) % acts.Length;
        animator.CrossFade(acts[last].state, softly, acts[last].from);
    }

    float Throw(Animator animator)
    {
        var dice = luck ?? new(animator.Object.Position);
        float thrown = dice.Range(0, 1);
        luck = dice;
        return thrown;
    }
}
