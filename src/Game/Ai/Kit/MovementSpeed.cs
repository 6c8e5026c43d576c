/*
 * Distinguishes two gaits; Walk is zero and therefore the default.
 */
namespace PexloGames;

public enum MovementSpeed { Walk, Run }
