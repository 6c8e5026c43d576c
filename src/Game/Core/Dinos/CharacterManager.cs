namespace PexloGames;

/// <summary>Searches the dinosaurs in the player's habitats. Those in the holding pen are not included.</summary>
public static partial class CharacterManager
{
    public static List<PlayerDino> GetAllCharacters() => HabitatManager.Instance.GetAllInhabitants();
}
