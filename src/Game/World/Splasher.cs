namespace PexloGames;

/// <summary>Makes water splash where somebody walks in it.</summary>
[Unfinished("the water stays calm")]
public sealed class Splasher : Component;
