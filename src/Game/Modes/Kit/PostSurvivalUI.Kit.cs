/*
 * Plays the results with fixed numbers, 50 points and 150 food, without a death.
 */
namespace PexloGames;

public partial class PostSurvivalUI
{
    [ByName] public void TestPlay() => PlaySequence(50, 150);
}
