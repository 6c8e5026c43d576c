/*
 * Puts ready-made texts and a sprite name into its widgets without formatting them; a name is
 * dropped if there is no living name label.
 */
namespace PexloGames;

/// <summary>The icon of a resource with an amount.</summary>
public sealed class ResourceAndQuantityUI : Component
{
    public Sprite iconSprite = null!;
    public Label quantityLabel = null!;
    public Label? nameLabel;

    public void SetIconSprite(string spriteName) => iconSprite.sprite = spriteName;
    public void SetQuantityLabelText(string text) => quantityLabel.text = text;

    public void SetNameLabel(string text) => nameLabel.Alive()?.text = text;
}
