namespace PexloGames;

/// <summary>Lets the present area be heard: wind, water, birds.</summary>
[Unfinished("it is quiet")]
public sealed class AmbientSoundManager : Component;
