namespace PexloGames;

/// <summary>Steps that are louder the faster somebody moves.</summary>
[Unfinished("nobody hears them")]
public sealed class MovingSoundMaker : SoundMaker
{
    public bool allowEnable;

    public IMovingSoundMakerInput? movingSoundMakerInput { get; set; }
}
