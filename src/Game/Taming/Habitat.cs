namespace PexloGames;

/// <summary>A home for some of the player's dinosaurs.</summary>
[Unfinished("nobody lives in it")]
public sealed class Habitat : Component
{
    public SceneObject? habitatEntranceParent;
    public HabitatUpgrades? upgradeRecipes;

    public HabitatClass habitatClass { get; set; }
    public HabitatLevel habitatLevel { get; set; }

    public int GetHabitatValue() => 0;
}
