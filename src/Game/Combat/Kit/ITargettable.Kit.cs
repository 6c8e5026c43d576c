/*
 * Requires each target to carry a readable and writable greyOutButton flag.
 */
namespace PexloGames;

public partial interface ITargettable
{
    bool greyOutButton { get; set; }
}
