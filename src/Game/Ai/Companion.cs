namespace PexloGames;

/// <summary>A small creature that follows its owner around.</summary>
[Unfinished("there are none")]
public sealed class Companion : Component;
