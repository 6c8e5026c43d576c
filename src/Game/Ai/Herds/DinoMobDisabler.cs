/*
 * Respawns each listed herd or clears it away, then sets its scene object to match.
 */
namespace PexloGames;

/// <summary>Disables and enables herds for a quest.</summary>
public sealed class DinoMobDisabler : Component
{
    public DinoMob[] mobsToDisable = [];

    public void ToggleMob(bool on)
    {
        foreach (var mob in mobsToDisable)
        {
            if (on)
            {
                // Clearing first makes a repeated switch-on start the herd afresh.
                mob.ClearDinos();
                mob.SpawnDinos();
                mob.Enabled = true;
            }
            else mob.ClearDinosAndDisable();
            mob.Object.ActiveSelf = on;
        }
    }
}
