namespace PexloGames;

/// <summary>Moves dinosaurs into habitats and the holding pen, and makes wild ones the player's own.</summary>
public static class DinoOwnership
{
    const float wanderRadius = 4;
    const int placesTried = 24;

    /// <summary>The part of the yard's radius in which even the longest dinosaurs may stand. Their necks and tails reach over the fence.</summary>
    const float leastRoom = 0.45f;

    /// <summary>Registers the dinosaur in a facility. A wild one becomes the player's own.</summary>
    public static PlayerDino Settle(this Dino dino, IFacility facility, int slot)
    {
        var before = dino.dinoBlueprint!;
        var own = before as PlayerDino ?? new PlayerDino(before);
        facility.AddEntity(own, slot, setAsCurrentFacility: true, clearFromPreviousFacility: true);
        dino.Owner = Game.LocalRider;
        if (own != before)
        {
            dino.characterData = own.characterData;
            own.BeginRecord();
            dino.Unhear(before.OnEvolutionChanged, dino.ToggleEvolutionGeometry);
            dino.Hear(own.OnEvolutionChanged, dino.ToggleEvolutionGeometry);
            dino.AssignBlueprint(own, true);
            dino.battleEntity?.Initialize(own, dino, null);
        }
        own.Save();
        return own;
    }

    /// <summary>Places the dinosaur in its home, where there is most room, and lets it walk about there.</summary>
    public static void LiveIn(this Dino dino, IDinoHome home)
    {
        dino.DisableDinoAI();
        dino.battleEntity?.ToggleOverlay(false);
        var (place, turned) = RoomiestPlace(home, dino);
        if (dino.Object.Get<NavAgent>()?.Warp(place) != true) dino.Object.Position = place;
        dino.Object.Rotation = turned;
        dino.Object.SetParent(home.Yard.Object);
        dino.AI?.DinoHome = home;
        dino.AI?.WanderRadius = wanderRadius;
        dino.After(Wait.NextFrame, dino.EnableTamedDinoAI);
    }

    /// <summary>Tells the player where the dinosaur went, because it disappears from view at once.</summary>
    public static void TellWhereItWent(this Dino dino, string words)
    {
        var record = dino.dinoBlueprint as PlayerDino;
        var home = record?.OccupyingFacility;
        Tell.News(Terms.Say(words, ("DINO", dino.characterData.Name)), () => record?.OccupyingFacility == home);
    }

    /// <summary>True if the dinosaur can turn round at this place without reaching over the fence.</summary>
    public static bool Holds(this IDinoHome home, Dino dino, Vector3 place) =>
        (place - home.Yard.Object.Position).x0z().Length() <= MathF.Max(home.Yard.radius - ReachOf(dino), home.Yard.radius * leastRoom);

    static float ReachOf(Dino dino) =>
        dino.dinoMeshRenderer is { mesh.Bounds: var body } skin ? MathF.Max(body.Max.Z, -body.Min.Z) * skin.Object.Scale.Z : dino.ColliderRadius;

    static (Vector3 Place, Quaternion Turned) RoomiestPlace(IDinoHome home, Dino dino)
    {
        var middle = home.Yard.Object.Position;
        var room = StandingRoom.For(dino, middle);
        var places = Enumerable.Range(0, placesTried)
            .Select(_ => home.Yard.FindValidSpawnPoint(out var place) && home.Holds(dino, place) ? place : middle).ToList();
        float yaw = Chance.Range(0f, 360f);
        var choices = from place in places from turn in new[] { 0, 60, 120 } select (Place: place, Turned: Turn.Yaw(yaw + turn));
        return choices.MaxBy(choice => room.At(choice.Place, choice.Turned));
    }
}
