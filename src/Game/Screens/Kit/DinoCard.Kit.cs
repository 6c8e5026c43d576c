/*
 * Reads the animator from DisplayDino at each access, so it follows a change of model.
 */
namespace PexloGames;

public partial class DinoCard
{
    public Animator dinoAnim => DisplayDino.animator;
}
