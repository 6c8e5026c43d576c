/*
 * Keeps a flag for the button, false until someone sets it.
 */
namespace PexloGames;

public partial class JumpStart
{
    public bool greyOutButton { get; set; }
}
