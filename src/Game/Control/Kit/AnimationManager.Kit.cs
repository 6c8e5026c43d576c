namespace PexloGames;

public partial class AnimationManager
{
    /// <summary>The end of the names of hit animations, after the species.</summary>
    public const string HIT_STRING = "being hit";
    public const string ROAR_STRING = "Roar";
    public const float MINING_END_SPEED = 2;
    public const string BASE_LAYER = "Base Layer";

    Routine? delayedBoolCoroutine;

    public string BaseLayer => BASE_LAYER;

    /// <summary>Sets a flag for some seconds, or permanently with 0. Only the last flag is reset.</summary>
    public void StartAnimationByBool(string boolName, float duration, Action? functionWhenFinish = null)
    {
        if (anim.Alive() is not { } animator) return;

        animator.SetBool(boolName, true);
        if (duration == 0) return;

        Stop(delayedBoolCoroutine);
        delayedBoolCoroutine = After(Wait.Seconds(duration), () =>
        {
            animator.SetBool(boolName, false);
            functionWhenFinish?.Invoke();
        });
    }

    public bool AnimatorIsPlaying() => anim.Alive() is { State: var state } && state.Length > state.NormalisedTime;
    public bool AnimatorIsPlayingState(string stateName) => AnimatorIsPlaying() && anim.Alive()!.State.Is(stateName);

    /// <summary>Raised by an animation event.</summary>
    public Signal OnAnimationEvent { get; } = new();

    /// <summary>The sounds of the current state. Animation events refer to them by index.</summary>
    public StateAttributes?[] stateSoundAttributes { get; } = new StateAttributes?[4];

    [ByName]
    public void PlayStateSound(int index)
    {
        if (stateSoundAttributes.ElementAtOrDefault(index) is { } state) SoundManager.Instance?.PlayOnce(state.audioClip, audioSource, state.audioVolume, 1);
    }

    [ByName] public void ReceiveAnimationEvent() => OnAnimationEvent.Raise();
}
