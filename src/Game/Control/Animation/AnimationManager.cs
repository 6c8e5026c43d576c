/*
 * Links a character's Animator with the sounds and flags of its animations. Animation events enter
 * through PlayEventSound, which checks the playing direction and hands the clip to SoundManager;
 * derived classes alter the result through Pitch, Loudness and overrides. Flags set through
 * SetBoolPersistant are stored in a dictionary and written to the animator again at each enabling.
 * The static hashes are shared with other classes that drive the same parameters.
 */
namespace PexloGames;

/// <summary>
/// A component beside every character's animator. It contains the names of animator parameters, plays the sounds of animation events,
/// and keeps flags that must survive deactivating the character.
/// </summary>
public partial class AnimationManager : Component
{
    public static readonly int VELX = Animator.Hash("velX");
    public static readonly int VELY = Animator.Hash("velY");
    /// <summary>
    /// The spelling has to match the animator's parameter exactly: this one ends in a small z,
    /// unlike velX and velY.
    /// </summary>
    public static readonly int VELZ = Animator.Hash("velz");
    public static readonly int EATING = Animator.Hash("eating");
    public static readonly int DRINKING = Animator.Hash("drinking");
    public static readonly int MOVING = Animator.Hash("moving");
    public static readonly int DEAD = Animator.Hash("Dead");
    public static readonly int IN_COMBAT = Animator.Hash("InCombat");
    public static readonly int ATTACKING = Animator.Hash("attacking");
    public static readonly int PARAM_INDEX_ATTACKING = Animator.Hash("attackAnimIndex");
    public static readonly int ATTACK_SPEED_MULT = Animator.Hash("attackSpeedMultiplier");
    public static readonly int HIT = Animator.Hash("Hit");
    /// <summary>
    /// Has the same hash as ROAR, so setting either one sets the same parameter.
    /// </summary>
    public static readonly int SELFCASTING = Animator.Hash("Roar");
    public static readonly int ROAR = Animator.Hash("Roar");
    public static readonly int INJURED = Animator.Hash("Injured");
    public static readonly int STUNNED = Animator.Hash("stunned");
    public static readonly int FLYING = Animator.Hash("Flying");
    public static readonly int LYING = Animator.Hash("lying_down");
    public static readonly int LIFT_OFF = Animator.Hash("LiftOff");
    public static readonly int SINKING = Animator.Hash("sinking");
    public static readonly int ON_DINO = Animator.Hash("OnDino");
    public static readonly int MOUNT = Animator.Hash("Mount");
    public static readonly int DISMOUNT = Animator.Hash("Dismount");
    public static readonly int THROWN = Animator.Hash("Thrown");
    public static readonly int SNEAKING = Animator.Hash("Sneaking");
    public static readonly int THROW = Animator.Hash("ThrowGrenade");
    public static readonly int MINING = Animator.Hash("Mining");
    public static readonly int GATHER = Animator.Hash("Gather");

    /// <summary>True while he picks up something that needs no tool.</summary>
    public static readonly int BARE_HANDED = Animator.Hash("BareHanded");

    public static readonly int SPEED = Animator.Hash("speed");
    public static readonly int FORCE_IDLE = Animator.Hash("ForceIdle");
    public const string MINING_END_STRING = "Human_Mining_Animation_Exit";

    /// <summary>The animation event at the moment of a hit.</summary>
    public const string REACHED_CASTING_FRAME = "ReachedCastingFrame";

    /// <summary>
    /// Keyed by parameter hash, with the last value set for each; entries are never removed, so a
    /// flag set to false is restored as false.
    /// </summary>
    readonly Dictionary<int, bool> persistantBools = [];
    Animator? anim;

    protected virtual float Pitch => 1;
    protected virtual float Loudness => 1;

    /// <summary>
    /// Looks the source up on first use and keeps it; once it is destroyed, or if none was found,
    /// the next read searches again.
    /// </summary>
    public AudioSource? audioSource => field.Alive() ?? (field = Object.Get<AudioSource>());

    /// <summary>Sets a flag that is restored when the character is activated again.</summary>
    public void SetBoolPersistant(int parameter, bool value)
    {
        // Stored before it is applied, so a value set while there is no animator is not lost but
        // waits for the next enabling.
        persistantBools[parameter] = value;
        SetPersistentBools();
    }

    /// <summary>
    /// Does nothing without data. Overrides adjust the data first and then call this method, which
    /// picks the clip.
    /// </summary>
    [ByName]
    public virtual void PlayEventSound(AnimationEventSoundData? eventSoundData)
    {
        if (eventSoundData is null) return;

        // Without an animator the speed counts as 0, which satisfies neither direction, so only
        // sounds with the condition BOTH are heard.
        float speed = anim.Alive()?.GetSpeedOfCurrentState() ?? 0;
        bool sounds = eventSoundData.playSpeedCondition switch
        {
            AnimationEventSoundData.PlaySpeedCondition.BOTH => true,
            AnimationEventSoundData.PlaySpeedCondition.FORWARDS_ONLY => speed > 0,
            AnimationEventSoundData.PlaySpeedCondition.REVERSE_ONLY => speed < 0,
            _ => false,
        };
        if (!sounds) return;

        // The variance is a share of the pitch: with 0.1 the factor lies between 0.9 and 1.1, so a
        // Pitch of 1.7 gives about 1.53 to 1.87.
        SoundManager.Instance?.PlayOnce(eventSoundData.GetAudioClip(), audioSource, eventSoundData.volume * Loudness,
            Pitch * (1 + Chance.Range(-eventSoundData.pitchVariance, eventSoundData.pitchVariance)));
    }

    /// <summary>
    /// Stops the source only if the clip it is playing belongs to this data, so that another sound
    /// on the same source is not cut off.
    /// </summary>
    public virtual void StopEventSound(AnimationEventSoundData? eventSoundData)
    {
        if (audioSource is { IsPlaying: true } source && eventSoundData?.Has(source.clip) == true) source.Stop();
    }

    protected override void OnCreated() => anim = Object.Get<Animator>();

    protected override void OnEnabled() => SetPersistentBools();

    void SetPersistentBools()
    {
        foreach (var (parameter, value) in persistantBools) anim.Alive()?.SetBool(parameter, value);
    }
}
