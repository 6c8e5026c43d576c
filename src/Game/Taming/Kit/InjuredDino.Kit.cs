/*
 * Stores a button flag and a priority for an injured dinosaur, both settable from outside.
 */
namespace PexloGames;

public partial class InjuredDino
{
    public bool greyOutButton { get; set; }
    public float Priority { get; set; }
}
