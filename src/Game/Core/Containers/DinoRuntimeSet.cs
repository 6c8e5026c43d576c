namespace PexloGames;

/// <summary>The living dinosaurs of an area, or of one herd.</summary>
public sealed class DinoRuntimeSet : RuntimeSet<Dino>;
