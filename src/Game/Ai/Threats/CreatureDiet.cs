/*
 * Tells eaters of plants from eaters of meat.
 */
namespace PexloGames;

public enum CreatureDiet { Herbivore, Carnivore }
