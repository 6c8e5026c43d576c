/*
 * Adds a reference to a sprite, which may be null.
 */
namespace PexloGames;

public partial class DelayedBarDisplay
{
    public Sprite? grooveSprite;
}
