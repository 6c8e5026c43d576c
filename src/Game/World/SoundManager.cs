/*
 * Holds one game's sound switches and lets other code reach the component through a per-game slot,
 * which OnCreated fills. There are two separate mutes: SetMuteSFX and SwitchSfxMuted change
 * SfxMuted, while muteAllSfx is set directly, and neither changes the other.
 */
namespace PexloGames;

/// <summary>Plays what the player hears of steps, buttons and things.</summary>
[Unfinished("everything is silent")]
public sealed class SoundManager : Component
{
    static readonly PerGame<SoundManager?> instance = new(() => null);

    public AudioClip? generalButtonClick, WhistleSound;
    public AudioSource? sfxOneShotSource;

    /// <summary>
    /// Null until OnCreated has run in this game, so callers have to check it.
    /// </summary>
    public static SoundManager? Instance => instance.Value.Alive();

    /// <summary>Everything but music and the interface.</summary>
    public bool muteAllSfx { get; set; }
    public bool playMovementSounds { get; set; } = true;
    public bool SfxMuted { get; private set; }

    public void SetMuteSFX(bool mute) => SfxMuted = mute;
    public void SwitchSfxMuted() => SetMuteSFX(!SfxMuted);

    public void PlayBackButton() { }
    public void PlayForwardButton() { }
    public void PlayPopupOpened() { }
    public void PlayAcceptButton() { }
    public void PlayRejectButton() { }
    public void PlaySpendGems() { }
    public void PlayResourcesIncreasingCounter() { }
    public void PlayResourcesDecreasingCounter() { }
    public void PlayRankUp() { }
    public void PlayOnce(AudioClip? clip, float volume) { }
    public void PlayOnce(AudioClip? clip, AudioSource? source, float volume, float pitch) { }
    public void StopSound(AudioClip? clip, AudioSource source) { }

    /// <summary>While a counter runs.</summary>
    public void ToggleResourcesIncreasingLoop(bool toggle) { }

    /// <summary>
    /// The component created last takes the slot, even if an earlier one is still there.
    /// </summary>
    protected override void OnCreated() => instance.Value = this;
}
