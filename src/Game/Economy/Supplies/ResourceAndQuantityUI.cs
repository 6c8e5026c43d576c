/*
 * Fills an icon, an amount and an optional name with text that callers have already formatted.
 */
namespace PexloGames;

/// <summary>How much of what.</summary>
public sealed class ResourceAndQuantityUI : Component
{
    public Sprite iconSprite = null!;
    public Label quantityLabel = null!;
    public Label? nameLabel;

    public void SetIconSprite(string spriteName) => iconSprite.sprite = spriteName;
    public void SetQuantityLabelText(string text) => quantityLabel.text = text;

    public void SetNameLabel(string text)
    {
        // Without a living label the name is dropped.
        if (nameLabel.Alive() is { } label) label.text = text;
    }
}
