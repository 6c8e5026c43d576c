/*
 * Stores the greyOutButton flag of a dinosaur target, false until set.
 */
namespace PexloGames;

public partial class TargettableDino
{
    public bool greyOutButton { get; set; }
}
