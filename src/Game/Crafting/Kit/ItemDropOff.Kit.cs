/*
 * Holds a flag that stays false until a caller sets it.
 */
namespace PexloGames;

public partial class ItemDropOff
{
    public bool greyOutButton { get; set; }
}
