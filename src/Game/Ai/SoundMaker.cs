namespace PexloGames;

/// <summary>A noise that wild dinosaurs hear.</summary>
[Unfinished("nobody hears it")]
public class SoundMaker : Component;
