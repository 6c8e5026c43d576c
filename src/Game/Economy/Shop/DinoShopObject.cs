namespace PexloGames;

/// <summary>A kind of dinosaur in the shop, small and alive, with what a young one costs.</summary>
public sealed class DinoShopObject : ShopObject
{
    const float looksLeft = 135;

    public Sprite border = null!;

    /// <summary>In the colour of the egg from which it hatches.</summary>
    public Sprite ground = null!;

    /// <summary>In silver. Only for whoever knows the kind.</summary>
    public SceneObject silverPrice = null!;
    public Label silverCost = null!;
    public SceneObject ownedBadge = null!;
    public float scale = 14;

    Dino model = null!;

    public CharacterData Kind { get; private set; } = null!;

    public void Setup(CharacterData kind, DinoPurchaseHandler seller)
    {
        Kind = kind;
        Object.Name = kind.AssetName;
        itemName.SetTextFromTerm(kind.Name);
        cost.SetText(Terms.Number(seller.GetDinoGemCost(kind, 1)));
        silverCost.text = Terms.Number(seller.GetDinoSilverCost(kind, 1));
        ground.color = DinoIndexViewParent.GetColorForEggTier(kind, 1);

        var blueprint = DinoBlueprint.CreateDinoBlueprint(kind, 1, 1, -1, storyAIDino: false);
        model = DinoSpawner.SpawnUIDisplayDino(blueprint, itemSpriteRoot, Vector3.Zero, Turn.Yaw(looksLeft), disableAudioSource: true);
        model.Object.LocalScale = new(scale * kind.displayModelScale);
    }

    /// <summary>Only the model on the chosen card moves.</summary>
    public void SetSelected(bool isChosen)
    {
        border.sprite = isChosen ? "card_dino_border_active" : "card_dino_border";
        itemName.UiLabel.Colour = isChosen ? Colour.Black : Colour.White;
        model.animator.Enabled = isChosen;
    }

    public void Refresh()
    {
        silverPrice.ActiveSelf = Kind.Unlocked;
        ownedBadge.ActiveSelf = HabitatManager.Instance.GetNumberOfInhabitantsMatchingSpecies(Kind) > 0;
    }
}
