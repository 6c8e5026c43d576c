namespace PexloGames;

/// <summary>Gives the player a habitat. If no place is free, an existing one is upgraded, or he gets it later.</summary>
public sealed class BuildHabitatActivation : QuestActivation
{
    public HabitatClass habitatClass;

    /// <summary>True if he gets it only if he has no habitat yet, not even one that is being built.</summary>
    public bool buildIfNoHabitats = true;

    protected override void ActivateImpl()
    {
        if (buildIfNoHabitats && HabitatManager.Instance.GetNumberOfHabitats() > 0) return;

        Debug.Log("Quest activation: Building habitat class " + habitatClass);
        HabitatManager.Instance.PromiseHabitat(habitatClass);
    }
}
