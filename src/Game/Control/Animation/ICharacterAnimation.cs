namespace PexloGames;

/// <summary>An animation that a displayed character can play now and then.</summary>
public interface ICharacterAnimation
{
    /// <summary>Raised when it has been played.</summary>
    Signal AnimationPlayed { get; }

    void Play(Animator animator);
    void Stop(Animator animator);
}
