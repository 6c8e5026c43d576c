namespace PexloGames;

/// <summary>Something that a character on show can do now and then.</summary>
public interface ICharacterAnimation
{
    /// <summary>Called once it has been played.</summary>
    Action? AnimationPlayed { get; set; }

    void Play(Animator animator);
    void Stop(Animator animator);
}
