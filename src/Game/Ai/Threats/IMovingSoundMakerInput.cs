namespace PexloGames;

/// <summary>The movement of a character whose steps can be heard.</summary>
public interface IMovingSoundMakerInput
{
    float Speed { get; }
}
