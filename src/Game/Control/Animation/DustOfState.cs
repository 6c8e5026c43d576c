namespace PexloGames;

/// <summary>Creates dust when a body lands on the ground.</summary>
public sealed class DustOfState : StateBehaviour
{
    /// <summary>Above this height the body has not landed yet.</summary>
    const float onGround = 1.5f;

    public Template effect = null!;

    /// <summary>The progress of the state at which the dust appears.</summary>
    public float at;

    bool isDue;

    protected override void OnEntered(Animator animator, StateInfo state) => isDue = state.NormalisedTime < at;

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (!isDue || state.NormalisedTime < at) return;

        isDue = false;
        var place = animator.Object.Position;
        if (Terrain.Active.Alive() is { } land && place.Y - land.Object.Position.Y - land.HeightAt(place) < onGround)
            PaintedGround.Tint(Objects.Copy(effect, place).Get<ParticleSystem>());
    }
}
