namespace PexloGames;

/// <summary>A habitat in the list of dinosaurs that the player can evolve.</summary>
public sealed class EvolveListHabitatItem : Component
{
    public Label nameLabel = null!, populationLabel = null!;

    public void Set(HabitatData data)
    {
        nameLabel.text = $"Habitat {data.habitatClass} ({data.habitatLevel})";
        populationLabel.text = $"{data.InhabitantCount}/{data.PopulationCap}";
    }
}
