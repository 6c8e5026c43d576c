namespace PexloGames;

/// <summary>A shared list of living dinosaurs, for an area or for one herd.</summary>
public sealed class DinoRuntimeSet : RuntimeSet<Dino>;
