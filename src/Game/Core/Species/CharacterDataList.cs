namespace PexloGames;

/// <summary>All kinds of dinosaurs.</summary>
public sealed class CharacterDataList : DataAsset
{
    public enum DinosaurIDs
    {
        AnkylosaurusA,
        BrontosaurusA,
        StegosaurusA,
        TriceratopsA,
        VelociraptorA,
        Trex,
        Spinosaurus,
        PteranodonA,
        Mosasaurus,
        AnkylosaurusB,
        BrontosaurusB,
        PterandonB,
        StegosaurusB,
        TriceratopsB,
        VelociraptorB,
        DominusTrex,
        DominusPteranodon,
        DominusRaptor,
    }

    public List<CharacterData> characters = [];

    public CharacterData this[int key]
    {
        get
        {
            characters.RemoveAll(character => character is null);
            return GetCharData(key);
        }
        set
        {
            int place = characters.FindIndex(character => character.ID == key);
            if (place >= 0) characters[place] = value;
        }
    }

    public CharacterData GetCharData(int key) => Find(characters, key);

    public bool Contains(int charDataID) => characters.Exists(character => character.ID == charDataID);

    public List<int> GetAllCharactersOfRarity(Rarity rarity) => [.. OfRarity(rarity).Select(character => character.ID)];

    public CharacterData GetRandomCharacter() => characters[Chance.Range(0, characters.Count)];

    /// <summary>A random kind of the species, or null if there is none.</summary>
    public CharacterData? GetRandomCharacterOfSpecies(Species species) => RandomOf(characters.FindAll(character => character.species == species));

    /// <summary>A random kind of that rarity; null and the ID -1 if there is none.</summary>
    public CharacterData? RandomCharacterOfRarity(out int dictKey, Rarity rarity)
    {
        var drawn = RandomOf(OfRarity(rarity));
        dictKey = drawn?.ID ?? -1;
        return drawn;
    }

    public CharacterData? GetCharacterSet(Species species, int variant) => characters.Find(character => character.species == species);

    /// <summary>The first kind, whose ID is 0, stands in for an unknown ID.</summary>
    internal static CharacterData Find(List<CharacterData> kinds, int id)
    {
        if (kinds.Find(kind => kind.ID == id) is { } found) return found;

        Debug.LogWarning($"There is no dinosaur with the ID {id}");
        return kinds[0];
    }

    List<CharacterData> OfRarity(Rarity rarity) => characters.FindAll(character => character.Rarity == rarity);

    static CharacterData? RandomOf(List<CharacterData> choice) => choice.Count == 0 ? null : choice[Chance.Range(0, choice.Count)];
}
