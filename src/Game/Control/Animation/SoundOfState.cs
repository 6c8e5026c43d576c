namespace PexloGames;

/// <summary>A cry that belongs to what the character does.</summary>
public sealed class SoundOfState : StateBehaviour
{
    public AnimationEventSoundData sound = null!;

    protected override void OnEntered(Animator animator, StateInfo state) => animator.Object.Get<AnimationManager>()?.PlayEventSound(sound);
}
