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

    /// <param name="species">The name of its file in content/assets/species.</param>
    public static DinoBlueprint Wild(string species, int level) =>
        DinoBlueprint.CreateDinoBlueprint(Assets.Load<CharacterData>("species/" + species)!, level, 1, -1, storyAIDino: true);

    /// <summary>A new one for the player, in a habitat.</summary>
    /// <param name="species">The name of its file in content/assets/species.</param>
    public static PlayerDino Give(string species, int evolution = 1) =>
        (PlayerDino)HabitatManager.Instance.AddDino(Assets.Load<CharacterData>("species/" + species)!, evolution).dinoBlueprint!;

    /// <summary>Puts a new wild one into the pen.</summary>
    public static Dino Catch(CharacterDataList.DinosaurIDs id)
    {
        var dino = DinoSpawner.SpawnOfflinePlayerDino(Wild(id, level: 4), null);
        PenManager.Instance!.AddToPen(dino);
        return dino;
    }

    /// <summary>Puts the player, where he stands, into the saddle of a new one that has no habitat.</summary>
    /// <param name="species">The name of its file in content/assets/species.</param>
    public static Dino Saddle(string species, int level, int evolution = 1)
    {
        var rider = PexloGames.Game.LocalRider!;
        var kind = Assets.Load<CharacterData>("species/" + species)!;
        PlayerDino record = new(DinoBlueprint.CreateDinoBlueprint(kind, level, evolution, -1, storyAIDino: false));
        var dino = DinoSpawner.SpawnOnline(record, rider, rider.Object.Position, Quaternion.Identity);
        rider.MountInstant(dino);
        return dino;
    }

    /// <summary>Puts the player into its saddle, wherever it is.</summary>
    public static Dino? Ride(this DinoBlueprint dino) =>
        HabitatManager.Instance.MoveOutOfHabitat(dino.FacilityEntityID, PexloGames.Game.LocalRider!, progressQuest: false, playAsWild: false);

    /// <summary>Lets the player play as the dinosaur, without a rider.</summary>
    public static Dino? PlayAs(this DinoBlueprint dino) =>
        HabitatManager.Instance.MoveOutOfHabitat(dino.FacilityEntityID, PexloGames.Game.LocalRider!, progressQuest: false, playAsWild: true);
}
