/*
 * Lets an egg hatch at evolution 3 only. ForAll is null for other eggs; otherwise its table gives
 * evolution 3 probability 1.
 */
namespace PexloGames;

public partial class Egg
{
    const int oldest = 3;

    /// <summary>True if only fully grown dinosaurs hatch.</summary>
    public bool spawnsEvo3Only;

    partial EvoLevelToProbabilityDictionary? ForAll => spawnsEvo3Only ? new() { [oldest] = 1 } : null;

    public string DisplayName => displayName;
    public int GemCost => gemCost;
    public Material EggMaterial => eggMaterial;
    public bool SpawnsEvo3Only => spawnsEvo3Only;
}
