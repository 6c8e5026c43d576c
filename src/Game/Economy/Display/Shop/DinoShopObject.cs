namespace PexloGames;

/// <summary>The card of one kind of dinosaur in the shop, with a model and the price of a young one.</summary>
public sealed class DinoShopObject : ShopObject
{
    public Sprite border = null!;

    /// <summary>Has the colour of the egg from which the kind hatches.</summary>
    public Sprite ground = null!;

    /// <summary>Shown only if the player has owned the kind, because silver buys no other.</summary>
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
        NumberDisplayLabel.Show(cost.UiLabel, seller.GetDinoGemCost(kind, 1));
        NumberDisplayLabel.Show(silverCost, seller.GetDinoSilverCost(kind, 1));
        ground.color = DinoIndexViewParent.GetColorForEggTier(kind, 1);

        var blueprint = DinoBlueprint.CreateDinoBlueprint(kind, 1, 1, -1, storyAIDino: false);
        model = DinoSpawner.SpawnOnPage(blueprint, itemSpriteRoot!, DinoSpawner.LooksLeft, scale, isSilent: true);
    }

    /// <summary>Marks the card as chosen. Only the model of the chosen card is animated.</summary>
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
