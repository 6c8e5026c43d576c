namespace PexloGames;

/// <summary>Where dinosaurs are at home, with those that are there.</summary>
public interface IDinoHome
{
    IReadOnlyList<Dino> Dinos { get; }

    /// <summary>Its radius reaches up to the fence.</summary>
    SpawnArea Yard { get; }
}
