namespace PexloGames;

/// <summary>Puts the tool into the character's hand during the gathering animation. Because others see the animation, they see the tool too.</summary>
public sealed class ToolInHand : StateBehaviour
{
    public Template tool = null!;

    int statesWithIt;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        if (statesWithIt++ == 0 && !animator.GetBool(AnimationManager.BARE_HANDED)) animator.Object.Get<ToolHand>()?.Take(tool);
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
