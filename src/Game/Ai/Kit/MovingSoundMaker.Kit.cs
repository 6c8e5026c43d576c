/*
 * Hands the sound maker its input, replacing any earlier one.
 */
namespace PexloGames;

public partial class MovingSoundMaker
{
    public void Initialize(IMovingSoundMakerInput movingSoundMakerInput) => this.movingSoundMakerInput = movingSoundMakerInput;
}
