namespace PexloGames;

/// <summary>Each species lives in one class of habitat.</summary>
public enum HabitatClass { A, B, C }
