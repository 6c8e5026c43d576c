namespace PexloGames;

/// <summary>As for every character, with the voice of the dinosaur.</summary>
public sealed class DinoAnimationManager : AnimationManager
{
    /// <summary>As the sound files name it. Without one, the species'.</summary>
    public string voice = "";

    Dino? dino;

    public override void PlayEventSound(AnimationEventSoundData? eventSoundData)
    {
        SpeakAs(eventSoundData);
        base.PlayEventSound(eventSoundData);
    }

    public override void StopEventSound(AnimationEventSoundData? eventSoundData)
    {
        SpeakAs(eventSoundData);
        base.StopEventSound(eventSoundData);
    }

    void SpeakAs(AnimationEventSoundData? sound)
    {
        if (sound is not CallSoundData call || (dino = dino.Alive() ?? Object.Get<Dino>()) is not { characterData: { } kind } speaker) return;
        call.SpeakAs(voice == "" ? kind.species.ToString().ToLowerInvariant() : voice, speaker.EvolutionLevel);
    }
}
