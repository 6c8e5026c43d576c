/*
 * Pairs a minimum and a maximum colour, compared by value.
 */
namespace PexloGames;

public readonly record struct TwoColors(Colour colorMin, Colour colorMax);
