/*
 * Lets other code read, but not set, whether the icon is grey.
 */
namespace PexloGames;

public partial class IconEffectGrayscale
{
    public bool IsEffectActive => isGrey;
}
