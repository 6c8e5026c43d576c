namespace PexloGames;

/// <summary>Builds a habitat where there was none. Who has no place left for one gets a larger one.</summary>
public sealed class BuildHabitatActivation : QuestActivation
{
    public HabitatClass habitatClass;

    /// <summary>Only for who has no other, not even one that is being built.</summary>
    public bool buildIfNoHabitats = true;

    protected override void ActivateImpl()
    {
        if (buildIfNoHabitats && HabitatManager.Instance.GetNumberOfHabitats() > 0) return;

        Debug.Log("Quest activation: Building habitat class " + habitatClass);
        if (HabitatManager.Instance.CanBuildHabitat()) HabitatManager.Instance.BuildHabitatInstantly(habitatClass);
        else HabitatManager.Instance.UpgradeHabitatInstantly(habitatClass);
    }
}
