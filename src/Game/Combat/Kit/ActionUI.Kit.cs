namespace PexloGames;

public partial class ActionUI
{
    /// <summary>The effect ends at the latest when the dinosaur dies.</summary>
    public void ToggleCastingParticleEffect(int index, bool on)
    {
        abilityButtons[index].ToggleCastingParticleEffect(on);
        if (!on || Game.LocalRider is not { } rider || rider == castingRider) return;

        ForgetCastingRider();
        castingRider = rider;
        Hear(rider.OnPlayerDinoKilled, EndCastingEffects);
    }

    public void RaiseAbilityButtonPressed(int index) => abilityButtonPressed.Raise(index);
}
