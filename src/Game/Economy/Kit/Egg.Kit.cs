namespace PexloGames;

public partial class Egg
{
    public string DisplayName => displayName;
    public int GemCost => gemCost;
    public Material EggMaterial => eggMaterial;
    public bool SpawnsEvo3Only => spawnsEvo3Only;
}
