namespace PexloGames;

/// <summary>Somebody whose steps can be heard.</summary>
public interface IMovingSoundMakerInput
{
    float Speed { get; }
}
