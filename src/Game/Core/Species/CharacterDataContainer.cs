namespace PexloGames;

/// <summary>Finds kinds of dinosaurs by ID.</summary>
[Order(Created = -1000)]
public sealed class CharacterDataContainer : Component
{
    static readonly PerGame<CharacterDataContainer?> instance = new(() => null);
    static readonly PerGame<List<CharacterData>> all = new(() => []);
    static readonly PerGame<Dictionary<int, CharacterData>> byID = new(() => []);

    public CharacterDataList charDataList = null!;

    public static CharacterDataContainer Instance => instance.Value.Alive()!;

    /// <summary>All kinds in the order of the asset. Empty before the container is created.</summary>
    public static List<CharacterData> allDinosList => all.Value;
    public static Dictionary<int, CharacterData> characters => byID.Value;

    /// <summary>Never returns null: the first kind stands in for an unknown ID.</summary>
    public static CharacterData GetCharacterData(int charID) => CharacterDataList.Find(allDinosList, charID);

    protected override void OnCreated()
    {
        if (!instance.Claim(this))
        {
            Debug.Log("Character Data Container already exists in scene");
            return;
        }
        all.Value = charDataList.characters;
        byID.Value = charDataList.characters.ToDictionary(character => character.ID);
    }
}
