/*
 * Stores the greyOutButton flag of a water target, false until set.
 */
namespace PexloGames;

public partial class TargettableWater
{
    public bool greyOutButton { get; set; }
}
