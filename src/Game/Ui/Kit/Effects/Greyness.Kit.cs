/*
 * Takes Draw off the sprite's drawing and then restores its colours.
 */
namespace PexloGames;

partial class Greyness
{
    public void End()
    {
        sprite.Drawing.Remove(Draw);
        BeColoured();
    }
}
