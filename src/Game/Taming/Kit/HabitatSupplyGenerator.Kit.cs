namespace PexloGames;

public partial class HabitatSupplyGenerator
{
    /// <summary>Collects from every dinosaur in the habitat, even if its button does not show yet.</summary>
    [ByName]
    public void CollectDataForAllDinos()
    {
        foreach (var dino in habitat.Dinos) CollectData(dino);
    }
}
