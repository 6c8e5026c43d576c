namespace PexloGames.Tests;

/// <summary>A game with nothing in it but what keeps the player's dinosaurs and goods.</summary>
static class Keeping
{
    const string scene = """
        { "children": {
          "Species": { "CharacterDataContainer": { "charDataList": "species/All" } },
          "Supplies": { "SupplyContainer": { "Gold": "supplies/Silver", "Gems": "supplies/Gems", "Meat": "supplies/Food" } },
          "Oversight": { "OversightModel": { "needMoreCurrencyPopup": "economy/NeedMoreCurrency" }, "ProgressQuestController": {} },
          "TimeDelays": { "TimeDelaySpawner": { "timeDelayTemplate": "TimeDelay" } },
          "Habitats": { "HabitatManager": { "habitatPrefabs": { "A": "habitats/A", "B": "habitats/B", "C": "habitats/C" }, "habitatUpgrades": "habitats/Upgrades" } }
        } }
        """;

    /// <param name="files">Further content, by path.</param>
    public static GameHost Game(params (string Path, string Text)[] files) =>
        new("Keeping", files.Append(("scenes/Keeping", scene)).ToDictionary(file => file.Item1, file => file.Item2));

    public static PreferenceStore Store => Preferences.Protected;

    public static CharacterData Kind(CharacterDataList.DinosaurIDs id) => CharacterDataContainer.GetCharacterData((int)id);

    public static DinoBlueprint Wild(CharacterDataList.DinosaurIDs id, int level, int evolution = 1) =>
        DinoBlueprint.CreateDinoBlueprint(Kind(id), level, evolution, -1, storyAIDino: true);

    /// <summary>Puts the player into its saddle, wherever it is.</summary>
    public static Dino? Ride(this DinoBlueprint dino) =>
        HabitatManager.Instance.MoveOutOfHabitat(dino.FacilityEntityID, PexloGames.Game.LocalRider!, progressQuest: false, playAsWild: false);

    /// <summary>Lets the player play as the dinosaur, without a rider.</summary>
    public static Dino? PlayAs(this DinoBlueprint dino) =>
        HabitatManager.Instance.MoveOutOfHabitat(dino.FacilityEntityID, PexloGames.Game.LocalRider!, progressQuest: false, playAsWild: true);
}
