namespace PexloGames;

/// <summary>Who works holds a tool. Everybody sees it, because everybody sees the clip.</summary>
public sealed class ToolInHand : StateBehaviour
{
    public Template tool = null!;

    int statesWithIt;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (statesWithIt++ == 0) animator.Object.Get<ToolHand>()?.Take(tool);
    }

    protected override void OnExited(Animator animator, StateInfo state)
    {
        if (--statesWithIt == 0) animator.Object.Get<ToolHand>()?.PutAway();
    }

    protected override void OnDisabled(Animator animator)
    {
        statesWithIt = 0;
        animator.Object.Get<ToolHand>()?.PutAway();
    }
}
