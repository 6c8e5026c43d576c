namespace PexloGames;

/// <summary>A button for one age of the chosen dinosaur, with its price in gems.</summary>
public sealed class DinoAgeButton : Component
{
    public Button button = null!;
    public Sprite head = null!;
    public Label evolutionLabel = null!, costLabel = null!;
    public SceneObject chosen = null!;

    public void Initialise(CharacterData kind, int evolution, int gemCost)
    {
        head.sprite = kind.GetPortraitSprite(evolution);
        evolutionLabel.text = $"Evo {evolution}";
        NumberDisplayLabel.Show(costLabel, gemCost);
    }

    public void SetSelected(bool isChosen) => chosen.ActiveSelf = isChosen;
}
