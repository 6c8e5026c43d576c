namespace PexloGames;

/// <summary>Buys dinosaurs and habitats from the player.</summary>
[Unfinished("it buys nothing")]
public sealed class DinoSellHandler : Component
{
    static readonly PerGame<DinoSellHandler?> only = new(() => null);

    public static DinoSellHandler? Instance => only.Value.Alive();

    public int CalculateDinoValue(Dino dino) => 0;
    public bool SellDino(Dino dino) => false;
    public void SellHabitat(Habitat habitat) { }

    protected override void OnCreated() => only.Value = this;
}
