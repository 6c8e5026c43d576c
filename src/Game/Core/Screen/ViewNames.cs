namespace PexloGames;

/// <summary>The full-screen states of the main scene. Saves contain these numbers.</summary>
public enum ViewNames
{
    Main = 0,
    HatchEggView = 5,
    Follow = 13,
    Crafting = 15,
    Capture = 17,
    Cutscene = 18,
    CharacterCustomizationView = 22,
    Story = 23,
    Multiplayer = 24,
    MenuShop = 25,
    DinoIndex = 26,
    Abilities = 27,
    Settings = 28,
}
