namespace PexloGames;

/// <summary>How a dinosaur comes to live somewhere.</summary>
public static class DinoOwnership
{
    const float wanderRadius = 4;

    /// <summary>Gives the dinosaur a place to live. If it was wild, it is the player's from now on.</summary>
    public static PlayerDino Settle(this Dino dino, IFacility facility, int slot)
    {
        var before = dino.dinoBlueprint!;
        var own = before as PlayerDino ?? new PlayerDino(before);
        facility.AddEntity(own, slot, setAsCurrentFacility: true, clearFromPreviousFacility: true);
        dino.Owner = Game.LocalRider;
        if (own != before)
        {
            own.BeginRecord();
            before.OnEvolutionChanged -= dino.ToggleEvolutionGeometry;
            own.OnEvolutionChanged += dino.ToggleEvolutionGeometry;
            dino.AssignBlueprint(own, true);
            dino.battleEntity?.Initialize(own, dino, null);
        }
        own.Save();
        return own;
    }

    /// <summary>Puts it somewhere in the area, where it stays and walks about.</summary>
    public static void LiveIn(this Dino dino, SpawnArea area)
    {
        dino.DisableDinoAI();
        dino.battleEntity?.ToggleOverlay(false);
        area.FindValidSpawnPoint(out var place);
        if (dino.Object.Get<NavAgent>()?.Warp(place) != true) dino.Object.Position = place;
        dino.Object.SetParent(area.Object);
        dino.AI?.WanderRadius = wanderRadius;
        dino.PerformActionNextFrame(dino.EnableTamedDinoAI);
    }
}
