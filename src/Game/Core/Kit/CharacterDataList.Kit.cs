/*
 * Finds kinds of dinosaurs by ID, rarity or species by searching the list of characters. The
 * rarity methods share OfRarity, which builds a new list at each call, so callers may change their
 * result.
 */
namespace PexloGames;

public partial class CharacterDataList
{
    public List<int> GetAllCharactersOfRarity(Rarity rarity) => [.. OfRarity(rarity).Select(character => character.ID)];

    public CharacterData GetRandomCharacter() => characters[Chance.Range(0, characters.Count)];

    /// <summary>A random kind of that rarity; null and the ID -1 if there is none.</summary>
    public CharacterData? RandomCharacterOfRarity(out int dictKey, Rarity rarity)
    {
        var drawn = RandomOf(OfRarity(rarity));
        dictKey = drawn?.ID ?? -1;
        return drawn;
    }

    /// <summary>
    /// The first match in the order of the list wins; the result is null if the species does not
    /// occur.
    /// </summary>
    public CharacterData? GetCharacterSet(Species species, int variant) => characters.Find(character => character.species == species);

    List<CharacterData> OfRarity(Rarity rarity) => characters.FindAll(character => character.Rarity == rarity);

    public CharacterData this[int key]
    {
        get
        {
            // Removes null entries from the list itself, so reading by key can move later entries
            // to other places.
            characters.RemoveAll(character => character is null);
            return GetCharData(key);
        }
        set
        {
            // Only replaces an existing entry: for an unknown key FindIndex gives -1 and nothing
            // is added.
            int place = characters.FindIndex(character => character.ID == key);
            if (place >= 0) characters[place] = value;
        }
    }

    public CharacterData GetCharData(int key) => Find(characters, key);

    public bool Contains(int charDataID) => characters.Exists(character => character.ID == charDataID);
}
