namespace PexloGames;

/// <summary>The characters that stand in for letters not yet typed.</summary>
public enum ScrambleMode { None, All, Uppercase, Lowercase, Numerals, Custom }
