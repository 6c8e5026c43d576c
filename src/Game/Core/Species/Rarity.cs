/*
 * Grades kinds of dinosaurs from 1 up, so a default 0 matches no name.
 */
namespace PexloGames;

public enum Rarity
{
    Common = 1,
    Endangered,
    Mighty,
    Rare,
    Hero,
}
