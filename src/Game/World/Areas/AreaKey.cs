/*
 * Gives each area the key by which its data and loaded scene are found.
 */
namespace PexloGames;

public enum AreaKey { Jungle = 0, Desert = 1, Snow = 2, Base = 5 }
