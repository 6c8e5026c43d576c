namespace PexloGames;

/// <summary>The habitats of the player's base, and who lives in them.</summary>
[Unfinished("there are no habitats")]
public sealed class HabitatManager : Component
{
    static readonly PerGame<HabitatManager?> instance = new(() => null);

    public CraftingUI? craftingUI;

    public static HabitatManager Instance => instance.Value.Alive()!;

    /// <summary>In the order of their places.</summary>
    public List<Habitat> builtHabitatsInScene { get; } = [];

    public IFacility habitatFacility { get; private set; } = null!;
    public List<PlayerDino> GetAllInhabitants() => [];
    public Dino? MoveOutOfHabitat(Dino dino, Habitat habitat, bool playAsWild) => null;
    public PlayerDino? GetInhabitant(int facilityEntityID) => null;

    /// <summary>A dinosaur that walks in the world goes back to its place.</summary>
    public void ReturnToHabitat(Dino dino) { }
}
