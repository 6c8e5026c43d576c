namespace PexloGames;

/// <summary>What the ground gives off when a body comes down on it.</summary>
public sealed class DustOfState : StateBehaviour
{
    /// <summary>Whoever is higher up has not come down yet.</summary>
    const float onGround = 1.5f;

    public Template effect = null!;

    /// <summary>How much of the state is over when it rises.</summary>
    public float at;

    bool isDue;

    protected override void OnEntered(Animator animator, StateInfo state) => isDue = state.NormalisedTime < at;

    protected override void OnUpdated(Animator animator, StateInfo state)
    {
        if (!isDue || state.NormalisedTime < at) return;

        isDue = false;
        var place = animator.Object.Position;
        if (Terrain.Active.Alive() is { } land && place.Y - land.Object.Position.Y - land.HeightAt(place) < onGround)
            PaintedGround.Tint(Objects.Copy(effect, place, animator.Object.Rotation).Get<ParticleSystem>());
    }
}
