/*
 * Adds the character's gender to voice sounds before the base class plays them, and plays the
 * whistle.
 */
namespace PexloGames;

/// <summary>The animation manager of people, which plays sounds with the rider's voice.</summary>
public sealed class HumanAnimationManager : AnimationManager
{
    public NetCharacterAppearance characterAppearance = null!;

    public override void PlayEventSound(AnimationEventSoundData? eventSoundData)
    {
        // Has to come before the base call, which fetches the clip from this same data object.
        if (eventSoundData is GenderAnimEventSoundData voices) voices.GenderToUse = characterAppearance.CurrentCharacterAppearanceData.gender;
        base.PlayEventSound(eventSoundData);
    }

    [ByName]
    public void OnWhistleSound()
    {
        // Goes straight to SoundManager at volume and pitch 1, without the speed condition or
        // pitch variance of event sounds.
        if (SoundManager.Instance is { } sounds) sounds.PlayOnce(sounds.WhistleSound, audioSource, 1, 1);
    }
}
