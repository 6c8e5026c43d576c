namespace PexloGames;

/// <summary>Lets the player be the dinosaur: rider and saddle are not to be seen.</summary>
[Unfinished("the rider stays in sight")]
public sealed class RiderPlayAsDino : Component
{
    public bool PlayingAsDino { get; private set; }

    /// <summary>Here only.</summary>
    public void SetPlayingAsDino(bool asDino, Dino? dino) => PlayingAsDino = asDino;

    /// <summary>For everybody, while a dinosaur is mounted.</summary>
    public void SetPlayingAsDino(bool asDino) { }
}
