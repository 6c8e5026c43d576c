/*
 * Gives an egg's shop entry a saddle label, which may be null.
 */
namespace PexloGames;

public partial class EggShopObject
{
    public DynamicLocalizedUILabel? saddleLabel;
}
