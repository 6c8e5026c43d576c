namespace PexloGames;

/// <summary>A panel on a shop page with a name and a price.</summary>
public abstract partial class ShopObject : Component
{
    public DynamicLocalizedUILabel cost = null!, itemName = null!;
    public Button? buyButton;

    /// <summary>The parent of its picture or model.</summary>
    public SceneObject? itemSpriteRoot;

    protected override void OnEnabled() => buyButton.ToggleClickability(true);
}
