namespace PexloGames;

/// <summary>The part of the sale dialog that shows what is sold and its price.</summary>
public sealed partial class SellDialogContentUI : Component
{
    public Label valueLabel = null!;

    /// <summary>Tells two of a kind apart.</summary>
    public Label levelLabel = null!;

    /// <summary>The parent of the dinosaur's model.</summary>
    public SceneObject itemPlacementTransform = null!;

    public Dino? displayedDino { get => field.Alive(); private set; }

    public void SetupDinoSellContent(Dino dino, int sellPrice)
    {
        Objects.Destroy(displayedDino?.Object);
        displayedDino = DinoSpawner.SpawnOnPage(dino.dinoBlueprint!, itemPlacementTransform);
        levelLabel.text = Terms.Say("LVL {LEVEL}", ("LEVEL", dino.dinoBlueprint!.Level));
        Write(sellPrice);
    }

    void Write(int price) => valueLabel.text = Terms.Number(price);
}
