using System.Globalization;

namespace PexloGames;

/// <summary>Shows in the question whether to sell something what that is, and what it brings.</summary>
public sealed class SellDialogContentUI : Component
{
    public Label valueLabel = null!;

    /// <summary>Where the dinosaur stands in the dialog.</summary>
    public SceneObject itemPlacementTransform = null!;

    public Dino? displayedDino { get => field.Alive(); private set; }

    public void SetupDinoSellContent(Dino dino, int sellPrice)
    {
        Objects.Destroy(displayedDino?.Object);
        displayedDino = DinoSpawner.SpawnUIDisplayDino(dino.dinoBlueprint!, itemPlacementTransform, Vector3.Zero, Quaternion.Identity);
        displayedDino.Object.LocalScale = new(dino.characterData.displayModelScale);
        Write(sellPrice);
    }

    public void SetupHabitatSellContent(Template habitatPrefab, int sellPrice) => Write(sellPrice);

    void Write(int price) => valueLabel.text = price.ToString(CultureInfo.InvariantCulture);
}
