/*
 * Keeps at most one casting effect per button: each toggle first stops the one that runs.
 */
namespace PexloGames;

public partial class DinoAbilityButton
{
    public Button? button;

    const float secondsToFade = 1;

    ParticleSystem? pSystem;

    public void ToggleCastingParticleEffect(bool on)
    {
        if (pSystem.Alive() is { } running)
        {
            running.Stop();
            // Switched off, the old effect gets a second to fade; replaced by a new one, it goes
            // at once.
            Objects.Destroy(running.Object, on ? 0 : secondsToFade);
        }
        pSystem = on ? Spawn(ParticleEffects.AbilityButtonCastingEffect) : null;
    }
}
