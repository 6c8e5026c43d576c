namespace PexloGames;

/// <summary>The steps of a capture.</summary>
public enum TamingStateName { Chase, Capture, Success, Fail }
