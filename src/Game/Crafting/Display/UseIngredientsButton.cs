namespace PexloGames;

/// <summary>A sign in the world with the items that are needed there. A click delivers them.</summary>
public sealed class UseIngredientsButton : Component
{
    public Grid requiredIngredientsGrid = null!;
    public Template itemReqIconPrefab = null!;
    public Label interactionLabel = null!;

    public void SetIngredients(SupplyRequirementsDictionary? ingredients)
    {
        requiredIngredientsGrid.Object.DestroyAllChildren();
        requiredIngredientsGrid.Object.ActiveSelf = ingredients?.Count > 0;
        foreach (var (supply, amount) in ingredients ?? [])
        {
            var icon = Interface.AddChild(requiredIngredientsGrid.Object, itemReqIconPrefab).Get<ItemReqIcon>()!;
            icon.itemSprite.sprite = supply.SpriteName;
            icon.itemQuantity.text = Terms.Number(amount);
        }
        requiredIngredientsGrid.Reposition();
    }
}

/// <summary>The icon of an item with the amount that is needed.</summary>
public sealed class ItemReqIcon : Component
{
    public Sprite itemSprite = null!;
    public Label itemQuantity = null!;
}
