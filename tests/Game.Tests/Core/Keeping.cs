namespace PexloGames.Tests;

/// <summary>A game with nothing in it but what keeps the player's dinosaurs and goods.</summary>
static class Keeping
{
    const string scene = """
        { "children": {
          "Species": { "CharacterDataContainer": { "charDataList": "species/All" } },
          "Supplies": { "SupplyContainer": { "Gold": "supplies/Silver", "Gems": "supplies/Gems", "Meat": "supplies/Food" } },
          "Oversight": { "OversightModel": { "needMoreCurrencyPopup": "economy/NeedMoreCurrency" }, "ProgressQuestController": {} }
        } }
        """;

    public static GameHost Game() => new("Keeping", new Dictionary<string, string> { ["scenes/Keeping"] = scene });

    public static PreferenceStore Store => Preferences.Protected;

    public static CharacterData Kind(CharacterDataList.DinosaurIDs id) => CharacterDataContainer.GetCharacterData((int)id);

    public static DinoBlueprint Wild(CharacterDataList.DinosaurIDs id, int level, int evolution = 1) =>
        DinoBlueprint.CreateDinoBlueprint(Kind(id), level, evolution, -1, storyAIDino: true);
}
