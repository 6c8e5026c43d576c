namespace PexloGames;

/// <summary>The class of habitat that a species lives in.</summary>
public enum HabitatClass { A, B, C }
