namespace PexloGames;

public static class DinoOwnership
{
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
}
