namespace PexloGames;

/// <summary>Notifies the fighter once, near the end of every attack animation.</summary>
public sealed class AttackEndSMB : StateBehaviour
{
    const float ATTACK_LAND_TIME = 0.67f;

    bool eventRaised;

    public Signal AttackEnded { get; } = new();

    protected override void OnEntered(Animator animator, StateInfo state) => eventRaised = false;

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (eventRaised || state.NormalisedTime <= ATTACK_LAND_TIME) return;

        eventRaised = true;
        AttackEnded.Raise();
    }
}
