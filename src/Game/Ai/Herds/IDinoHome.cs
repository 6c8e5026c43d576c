namespace PexloGames;

/// <summary>A home of dinosaurs: a habitat or the holding pen.</summary>
public interface IDinoHome
{
    IReadOnlyList<Dino> Dinos { get; }

    /// <summary>The area inside the fence.</summary>
    SpawnArea Yard { get; }
}
