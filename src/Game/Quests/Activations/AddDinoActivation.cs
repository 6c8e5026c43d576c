namespace PexloGames;

/// <summary>The player gets a dinosaur.</summary>
public sealed class AddDinoActivation : QuestActivation
{
    public CharacterData dinoData = null!;
    public int evolution;

    protected override void ActivateImpl()
    {
        var (habitats, home) = (HabitatManager.Instance, dinoData.GetHabitatForChar());
        if (habitats.HasValidHabitat(home) || habitats.CanBuildHabitat() || habitats.CanUpgradeHabitatOfClass(home)) habitats.AddDino(dinoData, evolution);
        else Debug.LogError("Could not add dino from quest activation");
    }
}
