namespace PexloGames;

/// <summary>Creates the dust of beating wings when an animation state begins.</summary>
public sealed class ParticleAnimatorActivator : StateBehaviour
{
    JoyPawn? player;

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        player = player.Alive() ?? animator.Object.GetAbove<JoyPawn>();
        player.Alive()?.SpawnFlyingParticle();
    }
}
