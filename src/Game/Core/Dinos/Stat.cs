/*
 * Names the two values of a Stats object; each member's number is its index in that object's
 * array.
 */
namespace PexloGames;

public enum Stat { TotalHealth, BaseDamage }
