namespace PexloGames;

/// <summary>Whom a search prefers: who is most in front, or who is nearest.</summary>
public enum TargettingType { DIRECTION_BASED, DISTANCE_BASED }
