/*
 * Selects and groups the player's dinosaurs. GetAllCharacters supplies them, GetCharactersMatching
 * filters them, and the overloads of GetCharactersForEachSpecies all end in the one that takes a
 * list.
 */
namespace PexloGames;

public static partial class CharacterManager
{
    public static List<PlayerDino> GetCharactersMatching(Predicate<PlayerDino> includeCharacter) => GetAllCharacters().FindAll(includeCharacter);

    /// <summary>
    /// The ID is that of the facility the dinosaur lives in, not the dinosaur's own.
    /// </summary>
    public static PlayerDino? GetCharacter(int facilityEntityID) => HabitatManager.Instance.GetInhabitant(facilityEntityID);

    public static Dictionary<Species, List<PlayerDino>> GetCharactersForEachSpecies() => GetCharactersForEachSpecies(GetAllCharacters());

    public static Dictionary<Species, List<PlayerDino>> GetCharactersForEachSpecies(Predicate<PlayerDino> includeCharacter) =>
        GetCharactersForEachSpecies(GetCharactersMatching(includeCharacter));

    /// <summary>
    /// A species without a dinosaur in the list gets no key, not an empty list, so look it up with
    /// TryGetValue.
    /// </summary>
    public static Dictionary<Species, List<PlayerDino>> GetCharactersForEachSpecies(List<PlayerDino> characters) =>
        characters.GroupBy(dino => dino.characterData.species).ToDictionary(group => group.Key, group => group.ToList());

    /// <summary>The lowest-level dinosaur of the species that can still gain a level in its present evolution.</summary>
    public static PlayerDino? GetLowestLevelCharacterOfSpecies(Species species) =>
        GetCharactersMatching(dino => dino.characterData.species == species && dino.Level < dino.CurrentLevelCap).MinBy(dino => dino.Level);
}
