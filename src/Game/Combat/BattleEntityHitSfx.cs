/*
 * Compares each new health value with the one before it and plays a gendered hurt sound on a
 * non-fatal loss, only for the fighter whose network view is ours.
 */
namespace PexloGames;

/// <summary>Plays a sound when the player's own character is hurt.</summary>
public sealed class BattleEntityHitSfx : Component
{
    public BattleEntity battleEntity = null!;
    public CharacterAppearance characterAppearance = null!;
    public GenderAnimEventSoundData hitSoundData = null!;

    AudioSource? audioSource;
    float previousHealth;

    protected override void OnStarted()
    {
        if (Object.Get<NetView>() is not { IsMine: true })
        {
            Enabled = false;
            return;
        }
        audioSource = Object.Get<AudioSource>();
        Hear(battleEntity.OnHealthChanged, PlayHitSoundIfHurt);
        // Before initialisation this stays 0, so the first health reported counts as a rise and is
        // silent.
        if (battleEntity.IsInitialised) previousHealth = battleEntity.CurrentHealth;
    }

    /// <summary>A deadly blow has another sound.</summary>
    void PlayHitSoundIfHurt()
    {
        float health = battleEntity.CurrentHealth;
        if (health < previousHealth && health > 0)
        {
            hitSoundData.GenderToUse = characterAppearance.CurrentCharacterAppearanceData.gender;
            SoundManager.Instance?.PlayOnce(hitSoundData.GetAudioClip(), audioSource, 1, 1);
        }
        // Stored after heals too: 100, 80, 90, 85 sounds at 80 and 85.
        previousHealth = health;
    }
}
