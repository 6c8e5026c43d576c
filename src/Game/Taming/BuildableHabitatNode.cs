namespace PexloGames;

/// <summary>A place in the base where a habitat can be built.</summary>
[Unfinished("nothing can be built")]
public sealed class BuildableHabitatNode : Component
{
    public Habitat? habitat { get => field.Alive(); set; }
    public HabitatEntranceManager? habitatEntranceManager { get => field.Alive(); set; }
    public HabitatNodeStatus habitatNodeStatus { get; set; }
}
