namespace PexloGames;

/// <summary>Sets the sound and the speed of an animation state, depending on the open view and the state of the game.</summary>
public sealed class AnimatorGameStateBehaviour : StateBehaviour
{
    /// <summary>The animator parameter that multiplies the speed.</summary>
    public string speedMultiplierName = "SpeedMod";
    public StateAttributes defaultAttributes = new();
    public AnimatorViewAttributes viewAttributes = [];
    public AnimatorGameStateAttributes gameStateAttributes = [];

    StateAttributes Present
    {
        get
        {
            if (PlayerScreen.Instance?.CurrentViewName is { } view && viewAttributes.TryGetValue(view, out var ofView)) return ofView;
            if (GameManager.Instance is { } game && gameStateAttributes.TryGetValue(game.gameStateMachine.GetActiveStateName(), out var ofState)) return ofState;
            return defaultAttributes;
        }
    }

    protected override void OnEntered(Animator animator, StateInfo state)
    {
        var now = Present;
        if (now.audioClip is not null) SoundManager.Instance?.PlayOnce(now.audioClip, animator.Object.Get<AudioSource>(), now.audioVolume, 1);
        if (now.modifySpeedMultiplier) animator.SetFloat(speedMultiplierName, now.speedMultiplierValue);
    }
}

/// <summary>Attributes for each view.</summary>
public sealed class AnimatorViewAttributes : SerializableDictionary<ViewNames, StateAttributes>;

/// <summary>Attributes for each state of the game.</summary>
public sealed class AnimatorGameStateAttributes : SerializableDictionary<GameStateName, StateAttributes>;
