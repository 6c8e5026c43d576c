/*
 * Addresses the ability buttons by index, to toggle their casting effects and to report presses.
 */
namespace PexloGames;

public partial class ActionUI
{
    /// <summary>The effect ends at the latest when the dinosaur dies.</summary>
    public void ToggleCastingParticleEffect(int index, bool on)
    {
        abilityButtons[index].ToggleCastingParticleEffect(on);
        // The death of the mount ends the effects of all buttons, not only of this one.
        if (on) Hear(Game.LocalRider?.OnPlayerDinoKilled, EndCastingEffects);
    }

    public void RaiseAbilityButtonPressed(int index) => abilityButtonPressed.Raise(index);

    void EndCastingEffects(Dino dino)
    {
        foreach (var ability in abilityButtons) ability.ToggleCastingParticleEffect(false);
    }
}
