namespace PexloGames;

/// <summary>All kinds of dinosaurs.</summary>
public sealed partial class CharacterDataList : DataAsset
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

    /// <summary>A random kind of the species, or null if there is none.</summary>
    public CharacterData? GetRandomCharacterOfSpecies(Species species) => RandomOf(characters.FindAll(character => character.species == species));

    /// <summary>The first kind, whose ID is 0, stands in for an unknown ID.</summary>
    internal static CharacterData Find(List<CharacterData> kinds, int id)
    {
        if (kinds.Find(kind => kind.ID == id) is { } found) return found;

        Debug.LogWarning($"There is no dinosaur with the ID {id}");
        return kinds[0];
    }

    static CharacterData? RandomOf(List<CharacterData> choice) => choice.Count == 0 ? null : choice[Chance.Range(0, choice.Count)];
}
