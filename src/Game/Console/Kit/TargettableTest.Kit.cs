/*
 * Adds one public flag that other code can read and set.
 */
namespace PexloGames;

public partial class TargettableTest
{
    public bool greyOutButton { get; set; }
}
