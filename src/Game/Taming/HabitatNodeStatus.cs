namespace PexloGames;

/// <summary>The state of a place for a habitat.</summary>
public enum HabitatNodeStatus { None, IsBuilding, Finished }
