namespace PexloGames;

/// <summary>Whether a search prefers the target that is most in front or the nearest one.</summary>
public enum TargettingType { DIRECTION_BASED, DISTANCE_BASED }
