/*
 * Holds a plain flag, false until set, whose setting does nothing else.
 */
namespace PexloGames;

public partial class TargettableFood
{
    public bool greyOutButton { get; set; }
}
