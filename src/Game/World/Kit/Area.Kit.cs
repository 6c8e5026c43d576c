/*
 * Exposes an area's mobs and dino types, and deactivates or clears the mobs.
 */
using static PexloGames.CharacterDataList;

namespace PexloGames;

public partial class Area
{
    public DinoMob[] DinoMobs => dinoMobs;

    /// <summary>
    /// Builds a new list on every read, so keep the result in loops.
    /// </summary>
    public List<DinosaurIDs> TypesOfDinosInArea => [.. GetDinoVarietiesInArea().Select(static data => (DinosaurIDs)data.ID)];

    public void DisableMobs()
    {
        foreach (var mob in dinoMobs) mob.Object.ActiveSelf = false;
    }

    public void DestroyMobs()
    {
        foreach (var mob in dinoMobs) mob.ClearDinos();
    }
}
