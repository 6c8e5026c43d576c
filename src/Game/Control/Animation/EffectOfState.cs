namespace PexloGames;

/// <summary>Creates an effect at a character's feet in an animation state, such as the dust when its body lands.</summary>
public sealed class EffectOfState : StateBehaviour
{
    /// <summary>Above this height the body has not landed yet.</summary>
    const float onGround = 1.5f;

    public Template effect = null!;

    /// <summary>The progress of the state at which the effect appears.</summary>
    public float at;

    /// <summary>True if it belongs to a fall: there is none in the air, and under a giant the ground shakes.</summary>
    public bool isFall;

    bool isDue;

    protected override void OnEntered(Animator animator, StateInfo state) => isDue = state.NormalisedTime < at;

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (!isDue || state.NormalisedTime < at) return;

        isDue = false;
        var place = animator.Object.Position;
        if (isFall && !(Terrain.Active.Alive() is { } land && place.Y - land.Object.Position.Y - land.HeightAt(place) < onGround)) return;

        PaintedGround.Tint(Objects.Leave(animator.Object, effect, place).Get<ParticleSystem>());
        if (isFall) animator.Object.Get<FootstepSounds>()?.Fall();
    }
}
