namespace PexloGames;

/// <summary>For ways that lead through the air: who has to fly, and what he is told.</summary>
static class Wings
{
    /// <summary>For who rides none that flies.</summary>
    public static string WhereToGetThem =>
        !HabitatManager.Instance.HasOrExpects(Species.Pteranodon) && PenManager.Instance?.HoldsAny(Species.Pteranodon) == true ? OwnMount.waitsInPen
        : LacksRoom ? $"{HabitatManager.NewsOf(Species.Pteranodon)}. {HabitatManager.Instance.WayToRoom(CharacterData.HabitatOf(Species.Pteranodon))}"
        : "Only wings get you there. Open the dino index, and ride your Pteranodon";

    /// <summary>True if the only one that he has was promised to him, and no habitat has room for it.</summary>
    static bool LacksRoom =>
        HabitatManager.Instance.Expects(Species.Pteranodon)
        && !HabitatManager.Instance.GetAllInhabitants().Exists(static dino => dino.characterData.species == Species.Pteranodon);

    /// <summary>For who has to leave an island.</summary>
    public static string HowToLeave =>
        Game.CurrentMountedDino is { canFly: true } ? "From here you have to fly. Rise with {Climb}"
        : Game.CurrentMountedDino is null && Game.CurrentOutOfHabitatDino.Alive() is { canFly: true } ? "From here you have to fly. Get on your dinosaur with {Mount}"
        : WhereToGetThem;

    /// <summary>True for who stands where no way on the ground leads on, as on an island. Whoever is thrown over a rock does not stay up there.</summary>
    public static bool MustLeave(Rider rider) =>
        !rider.joyPawn.isFlying && rider.CurrentBattleEntity.Alive()?.Carrier is null
        && Navigation.Sample(rider.joyPawn.PlaceOnGround, out var ground, maxDistance: 2) && !SafeGround.CanWalkTo(ground);

    public static void TellToLeave(Rider rider, string words) => Tell.News(words, () => MustLeave(rider) && HowToLeave == words);
}
