/*
 * Gives a shop entry a sale label, which may be null.
 */
namespace PexloGames;

public partial class ShopObject
{
    public DynamicLocalizedUILabel? saleLabel;
}
