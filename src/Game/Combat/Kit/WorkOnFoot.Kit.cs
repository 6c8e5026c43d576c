/*
 * Stores the greyOutButton flag as plain state, false until set.
 */
namespace PexloGames;

public partial class WorkOnFoot
{
    public bool greyOutButton { get; set; }
}
