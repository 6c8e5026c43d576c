namespace PexloGames;

/// <summary>Raises the dust of wings when the state is entered.</summary>
public sealed class ParticleAnimatorActivator : StateBehaviour
{
    JoyPawn? player;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        player = player.Alive() ?? animator.Object.GetAbove<JoyPawn>();
        player.Alive()?.SpawnFlyingParticle();
    }
}
