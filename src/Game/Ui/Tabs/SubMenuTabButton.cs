/*
 * Shows a tab as open or closed by swapping two sprites and recolouring its label and optional
 * icon; both effect callbacks switch at once, whatever isImmediate says.
 */
namespace PexloGames;

/// <summary>The look of a small tab on a page.</summary>
public sealed class SubMenuTabButton : GraphicEffectBase, IToggleEffect
{
    public Sprite activeSprite = null!, inactiveSprite = null!;
    public Sprite? iconSprite;
    public Label buttonLabel = null!;
    public Colour textActiveColour = Colour.White, textInactiveColour = Colour.White;
    public Colour spriteActiveColour = Colour.White, spriteInactiveColour = Colour.White;

    public void OpenEffect(bool isImmediate) => SetActive(true);
    public void CloseEffect(bool isImmediate) => SetActive(false);

    [ByName]
    public void SetActive(bool active)
    {
        activeSprite.Object.ActiveSelf = active;
        inactiveSprite.Object.ActiveSelf = !active;

        var text = active ? textActiveColour : textInactiveColour;
        // Only the hue changes: a label faded to A 0.3 stays at 0.3, so a running fade is not
        // undone.
        buttonLabel.Colour = text with { A = buttonLabel.Colour.A };
        if (iconSprite.Alive() is { } icon) icon.Colour = text with { A = icon.Colour.A };
        // Only the sprite now visible is tinted, alpha included.
        if (active) activeSprite.Colour = spriteActiveColour;
        else inactiveSprite.Colour = spriteInactiveColour;
    }
}
