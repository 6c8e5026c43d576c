namespace PexloGames;

/// <summary>The ears of a wild dinosaur.</summary>
[Unfinished("deaf")]
public sealed class SoundListener : Component;
