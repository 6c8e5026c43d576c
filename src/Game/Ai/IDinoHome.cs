namespace PexloGames;

/// <summary>Where dinosaurs are at home, with those that are there.</summary>
public interface IDinoHome
{
    IReadOnlyList<Dino> Dinos { get; }
}
