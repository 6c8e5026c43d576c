namespace PexloGames;

/// <summary>One thing on a page of the shop: what it is, and what it costs.</summary>
public abstract class ShopObject : Component
{
    public DynamicLocalizedUILabel cost = null!, itemName = null!;
    public Button? buyButton;
    public DynamicLocalizedUILabel? saleLabel;

    /// <summary>Its picture or model appears there.</summary>
    public SceneObject? itemSpriteRoot;

    protected override void OnEnabled() => buyButton.ToggleClickability(true);
}
