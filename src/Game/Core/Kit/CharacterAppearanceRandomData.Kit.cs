/*
 * Adds a switch for the lens to the data for random appearances; it is off by default.
 */
namespace PexloGames;

public partial class CharacterAppearanceRandomData
{
    public bool randomizeLens;
}
