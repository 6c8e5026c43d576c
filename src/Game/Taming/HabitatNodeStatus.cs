namespace PexloGames;

/// <summary>What stands on a place for a habitat.</summary>
public enum HabitatNodeStatus { None, IsBuilding, Finished }
