namespace PexloGames;

/// <summary>Builds a habitat where there was none.</summary>
public sealed class BuildHabitatActivation : QuestActivation
{
    public HabitatClass habitatClass;

    /// <summary>Only for who has no other, not even one that is being built.</summary>
    public bool buildIfNoHabitats = true;

    protected override void ActivateImpl()
    {
        if (buildIfNoHabitats && HabitatManager.Instance.GetNumberOfHabitats() > 0) return;

        Debug.Log("Quest activation: Building habitat class " + habitatClass);
        HabitatManager.Instance.BuildHabitatInstantly(habitatClass);
    }
}
